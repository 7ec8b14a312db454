/*
 * Draws a person with a phone under a night sky, next to a magnifying glass and a map pin. The
 * result is a fragment of bare shapes, so the caller has to supply the svg element around it.
 * Parts in fixed colours are built once at module level and reused by each render, while the
 * shapes that depend on primaryColor are made inside the component. SVG paints in document order,
 * so the order in the component decides what covers what.
 */
import type { DrawingProps } from '../drawing'

/**
 * Drawn twice: filled as the background, then as an outline over the hill. The stroke of 56 is
 * centred on the path, 28 to either side, and hides the hill's rim where it meets the edge of the
 * sky.
 */
const sky =
  'M74 474C18 316 100 116 280 71s292 21 408-8 220 71 244 226-20 307-170 381-368 57-491 42S116 600 74 474z'

const night = (
  <>
    <path d={sky} fill="#2f2e41" />
    <path
      d="M70 520c150 34 270-42 400-30s300 78 450 14c-20 90-70 130-158 180-150 70-368 57-491 42S90 600 70 520z"
      fill="#3f3d56"
    />
    <path d={sky} fill="none" stroke="#e6e6e6" strokeWidth="56" />
    <g fill="#d0cde1">
      <path d="M232 190l7 20 20 7-20 7-7 20-7-20-20-7 20-7zM812 420l6 17 17 6-17 6-6 17-6-17-17-6 17-6z" />
      <circle cx="330" cy="140" r="5" />
      <circle cx="140" cy="410" r="5" />
      <circle cx="398" cy="230" r="4" />
      <circle cx="640" cy="140" r="5" />
      <circle cx="860" cy="330" r="5" />
      <circle cx="700" cy="470" r="4" />
      <circle cx="260" cy="440" r="4" />
    </g>
  </>
)

/**
 * Drawn upright and then turned about the lens centre (250, 330), so the lens stays put and the
 * handle swings to the lower right. The handle's round cap reaches back from 402 to 390, where the
 * rim, painted later, covers it.
 */
const magnifier = (
  <g transform="rotate(-38 250 330)">
    <path d="M250 402v96" stroke="#d0cde1" strokeWidth="24" strokeLinecap="round" />
    <circle cx="250" cy="330" r="62" fill="#fff" opacity=".14" />
    <circle cx="250" cy="330" r="62" fill="none" stroke="#e6e6e6" strokeWidth="17" />
    <path d="M214 322a38 38 0 0 1 26-28" stroke="#fff" strokeWidth="9" strokeLinecap="round" fill="none" />
  </g>
)

/**
 * The arc of radius 66 runs from x 590 to 722 at y 244, so the head is centred on (656, 244). The
 * component puts the coloured dot there; move both together.
 */
const pin = <path d="M656 366c-40-52-66-86-66-122a66 66 0 0 1 132 0c0 36-26 70-66 122z" fill="#e6e6e6" />

const legs = (
  <>
    <ellipse cx="500" cy="636" rx="170" ry="16" fill="#2f2e41" />
    <g fill="none" strokeLinecap="round" strokeLinejoin="round">
      <path d="M470 590c60-10 110 4 148 30l-92 2" stroke="#a8a8a8" strokeWidth="42" />
      <path d="M522 590c-60-10-110 4-148 30l112 4" stroke="#ccc" strokeWidth="42" />
      <path d="M504 624h28M486 624h-10" stroke="#fff" strokeWidth="24" />
    </g>
  </>
)

/**
 * Goes before the body: the neck spans x 482 to 512, just like the neckline, and the body covers
 * its lower end.
 */
const head = (
  <>
    <path d="M452 330c-30 20-34 70-26 112 22 14 116 14 140 0 8-44 2-92-28-112z" fill="#a0616a" />
    <path d="M482 392h30v40c-4 16-26 16-30 0z" fill="#fbbebe" />
    <path d="M460 350c0-52 74-52 74 0 0 34-14 58-37 58s-37-24-37-58z" fill="#ffb8b8" />
    <path d="M452 368c-10-70 96-82 92-6-30 2-52-10-62-26-4 16-14 28-30 32z" fill="#a0616a" />
  </>
)

/**
 * Comes last, so that the hands lie over the sleeves. Within it the fingers follow the phone, to
 * close over its edges.
 */
const phone = (
  <>
    <path d="M452 540l26-14M542 540l-26-14" stroke="#ffb8b8" strokeWidth="18" strokeLinecap="round" />
    <rect x="476" y="476" width="42" height="66" rx="7" fill="#e6e6e6" />
    <circle cx="497" cy="509" r="7" fill="#a8a8a8" />
    <path d="M474 522l8 4M520 522l-8 4" stroke="#ffb8b8" strokeWidth="13" strokeLinecap="round" />
  </>
)

/**
 * Sleeves and body share one colour; these faint lines keep them apart and so must follow both.
 */
const armFolds = (
  <path
    d="M464 462c-14 30-16 50-2 66M530 462c14 30 16 50 2 66"
    fill="none"
    stroke="#2f2e41"
    strokeWidth="4"
    strokeLinecap="round"
    opacity=".3"
  />
)

export default function Search({ primaryColor }: DrawingProps) {
  return (
    <>
      {night}
      <g fill={primaryColor}>
        <circle cx="788" cy="190" r="46" />
        <path d="M420 130l5 15 15 5-15 5-5 15-5-15-15-5 15-5z" />
      </g>
      <ellipse
        cx="788"
        cy="190"
        rx="74"
        ry="17"
        fill="none"
        stroke={primaryColor}
        strokeWidth="8"
        transform="rotate(-22 788 190)"
      />
      {magnifier}
      {pin}
      <circle cx="656" cy="244" r="27" fill={primaryColor} />
      {legs}
      {head}
      <path
        d="M446 446c6-14 22-20 36-22 6 10 24 10 30 0 14 2 30 8 36 22 4 50-6 92-4 134q-47 14-94 0c2-46-8-84-4-134z"
        fill={primaryColor}
      />
      <path
        d="M450 452c-20 40-22 70-4 88M544 452c20 40 22 70 4 88"
        fill="none"
        stroke={primaryColor}
        strokeWidth="25"
        strokeLinecap="round"
      />
      {armFolds}
      {phone}
    </>
  )
}
