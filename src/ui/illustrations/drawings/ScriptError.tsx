/*
 * Draws a browser window with a large beetle on it and a person swinging a mallet. Shared
 * constants hold the fixed colours, and ScriptError lays tinted shapes between them: shadows,
 * clouds and tree crowns behind the screen, then the field in the window's top bar and the
 * beetle's shell. The gradient needs an id, so it is made per instance.
 */
import { useId } from 'react'
import type { DrawingProps } from '../drawing'

/**
 * The ellipse is the ground. ScriptError lays its gradient over an ellipse with the same centre
 * and radii, so the two have to match.
 */
const hills = (
  <g fill="#f2f2f2">
    <path d="M64 560C10 400 90 250 230 190S430 60 580 70s250 110 340 200 90 250 20 340S180 730 64 560z" />
    <ellipse cx="511" cy="712" rx="500" ry="58" />
  </g>
)

/**
 * The trunks share their x with the crowns and shadows in ScriptError: 112, 926 and 846. They are
 * painted after the crowns so that the branches show: the first starts at 440, inside a crown that
 * reaches down to 420 + 76 = 496.
 */
const trunks = (
  <g fill="none" stroke="#444053" strokeWidth="10" strokeLinecap="round">
    <path d="M112 706V440M112 560l32-34M112 520l-26-26" />
    <path d="M926 706V480M926 610l-36-38M926 566l30-30" />
    <path d="M846 706V600M846 660l20-20" strokeWidth="8" />
  </g>
)

/**
 * The three dots sit at y = 207, the middle of the 42-high bar that starts at 186. The tinted
 * field that ScriptError adds has the same middle, 198 + 9.
 */
const screen = (
  <>
    <path d="M430 596h150l18 104H412z" fill="#a8a8a8" />
    <rect x="372" y="692" width="266" height="18" rx="9" fill="#444053" />
    <rect x="212" y="164" width="586" height="436" rx="22" fill="#3f3d56" />
    <rect x="234" y="186" width="542" height="362" rx="6" fill="#fff" />
    <path d="M234 192a6 6 0 0 1 6-6h530a6 6 0 0 1 6 6v36H234z" fill="#454b69" />
    <circle cx="258" cy="207" r="7" fill="#fa5959" />
    <circle cx="280" cy="207" r="7" fill="#fed253" />
    <circle cx="302" cy="207" r="7" fill="#8ccf4d" />
    <circle cx="505" cy="574" r="10" fill="#d0cde1" />
    <g stroke="#e6e6e6" strokeWidth="11" strokeLinecap="round">
      <path d="M268 268h96M268 298h60M268 328h82M660 452h82M690 482h52M640 512h102" />
    </g>
  </>
)

/**
 * Legs and feelers are kept apart from the head and marks because they go under the tinted shell,
 * while those go over it.
 */
const beetleLegs = (
  <g fill="none" stroke="#2f2e41" strokeWidth="11" strokeLinecap="round" strokeLinejoin="round">
    <path d="M452 350l-44-18-14-30M446 396h-56M452 440l-42 20-12 32" />
    <path d="M570 350l44-18 14-30M576 396h56M570 440l42 20 12 32" />
    <path d="M494 288c-4-22-16-32-32-34M528 288c4-22 16-32 32-34" strokeWidth="8" />
  </g>
)

const beetleHead = (
  <>
    <path d="M472 322c0-54 78-54 78 0z" fill="#2f2e41" />
    <circle cx="496" cy="302" r="6" fill="#fff" />
    <circle cx="526" cy="302" r="6" fill="#fff" />
  </>
)

const beetleMarks = (
  <>
    <path d="M511 326v164" stroke="#2f2e41" strokeWidth="7" />
    <g fill="#2f2e41">
      <circle cx="478" cy="366" r="11" />
      <circle cx="544" cy="366" r="11" />
      <circle cx="470" cy="414" r="12" />
      <circle cx="552" cy="414" r="12" />
      <circle cx="490" cy="456" r="8" />
      <circle cx="532" cy="456" r="8" />
    </g>
  </>
)

/**
 * Painted last, so the mallet passes in front of the window. Its rects are drawn level and turned
 * together by 24 degrees, and the hands come at the end so that they lie over the handle.
 */
const person = (
  <>
    <g transform="rotate(-24 250 480)">
      <rect x="92" y="472" width="330" height="17" rx="8.5" fill="#a0616a" />
      <rect x="62" y="416" width="74" height="130" rx="10" fill="#444053" />
      <rect x="52" y="430" width="18" height="102" rx="6" fill="#2f2e41" />
      <rect x="128" y="430" width="18" height="102" rx="6" fill="#2f2e41" />
    </g>
    <g fill="none" strokeLinecap="round" strokeLinejoin="round">
      <path d="M262 590l-34 62-22 46" stroke="#2f2e41" strokeWidth="27" />
      <path d="M270 590l34 52 4 56" stroke="#3f3d56" strokeWidth="27" />
      <path d="M204 706h20M308 706h20" stroke="#2f2e41" strokeWidth="15" />
    </g>
    <path d="M240 494c6-12 48-14 56 2 6 34-8 66-10 106h-40c-2-40-14-74-6-108z" fill="#d0cde1" />
    <path d="M258 462h20v28c-4 8-16 8-20 0z" fill="#ffb8b8" />
    <circle cx="270" cy="446" r="25" fill="#ffb8b8" />
    <path d="M246 452c-10-42 46-54 52-16-14 4-26 0-32-6-2 12-8 20-20 22z" fill="#2f2e41" />
    <path
      d="M250 504l24 24 34-64M286 506l36 0 18-44"
      fill="none"
      stroke="#a8a8a8"
      strokeWidth="17"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <circle cx="310" cy="456" r="10" fill="#ffb8b8" />
    <circle cx="342" cy="442" r="10" fill="#ffb8b8" />
  </>
)

export default function ScriptError({ primaryColor }: DrawingProps) {
  // Ids count for the whole page: with one fixed id, two of these drawings would both point at the
  // same gradient element.
  const gradientId = useId()
  // Opacity on a group applies to it as a whole. The shadows of the two right-hand trees overlap
  // between x = 854 and 884 and still come out in one even tone; with opacity on the single
  // ellipses the overlap would be denser.
  return (
    <>
      <linearGradient id={gradientId} x1="0" x2="0" y1="0" y2="1">
        <stop offset="0" stopColor="#808080" stopOpacity=".25" />
        <stop offset="1" stopColor="#808080" stopOpacity=".12" />
      </linearGradient>
      {hills}
      <ellipse cx="511" cy="712" rx="500" ry="58" fill={`url(#${gradientId})`} />
      <g fill={primaryColor}>
        <g opacity=".25">
          <ellipse cx="112" cy="710" rx="66" ry="9" />
          <ellipse cx="926" cy="710" rx="72" ry="9" />
          <ellipse cx="846" cy="710" rx="38" ry="6" />
          <ellipse cx="505" cy="716" rx="180" ry="10" />
          <ellipse cx="266" cy="716" rx="84" ry="8" />
        </g>
        <g opacity=".3">
          <path d="M120 130a24 24 0 0 1 26-24 34 34 0 0 1 62-6 26 26 0 0 1 34 30z" />
          <path d="M800 96a22 22 0 0 1 24-22 32 32 0 0 1 58-6 25 25 0 0 1 32 28z" />
          <path d="M470 46a15 15 0 0 1 16-15 22 22 0 0 1 40-4 17 17 0 0 1 22 19z" />
        </g>
        <circle cx="112" cy="420" r="76" />
        <circle cx="926" cy="456" r="84" />
        <circle cx="846" cy="596" r="42" />
      </g>
      {trunks}
      {screen}
      <rect x="330" y="198" width="420" height="18" rx="9" fill={primaryColor} />
      {beetleLegs}
      <path d="M511 318c52 0 74 40 74 88s-34 88-74 88-74-40-74-88 22-88 74-88z" fill={primaryColor} />
      {beetleHead}
      {beetleMarks}
      {person}
    </>
  )
}
