/*
 * Draws a flying saucer whose beam lifts one figure while a second stands on the ground. Scenery
 * and figures are shared constants, and FlyingSaucer adds the two tinted shapes, dome and cap.
 * Their place in the order matters: the hull has to cover the dome's lower edge, and the cap goes
 * over the lifted body.
 */
import type { DrawingProps } from '../drawing'
import { creatureBody, creatureCap } from './creature'

/**
 * The beam's two layers belong to the sky so that hull and figures are painted over them.
 */
const sky = (
  <>
    <circle cx="336" cy="344" r="334" fill="#f2f2f2" />
    <ellipse cx="336" cy="686" rx="330" ry="44" fill="#e6e6e6" />
    <g fill="#d0cde1">
      <path d="M96 210l6 17 17 6-17 6-6 17-6-17-17-6 17-6zM566 246l8 20 20 8-20 8-8 20-8-20-20-8 20-8z" />
      <circle cx="170" cy="112" r="7" />
      <circle cx="520" cy="92" r="6" />
      <circle cx="80" cy="400" r="6" />
      <circle cx="610" cy="420" r="7" />
    </g>
    <path d="M262 232h186l96 446a190 30 0 0 1-378 0z" fill="#d0cde1" opacity=".55" />
    <path d="M300 232h110l48 446a110 20 0 0 1-206 0z" fill="#fff" opacity=".6" />
  </>
)

const saucer = (
  <>
    <path d="M130 188c0-40 100-66 225-66s225 26 225 66-100 68-225 68-225-28-225-68z" fill="#3f3d56" />
    <path d="M130 188c0 40 100 68 225 68s225-28 225-68c-30 26-116 42-225 42s-195-16-225-42z" fill="#2f2e41" />
    <ellipse cx="355" cy="246" rx="88" ry="14" fill="#fff" />
    <g fill="#e6e6e6">
      <circle cx="192" cy="184" r="11" />
      <circle cx="270" cy="200" r="11" />
      <circle cx="355" cy="205" r="11" />
      <circle cx="440" cy="200" r="11" />
      <circle cx="518" cy="184" r="11" />
    </g>
  </>
)

const domeShine = (
  <path
    d="M286 108a74 74 0 0 1 42-52"
    stroke="#fff"
    strokeWidth="10"
    strokeLinecap="round"
    fill="none"
    opacity=".6"
  />
)

/**
 * rotate works first, about the figure's own origin, and translate then moves it to 356, 418; the
 * other way round would swing it about the drawing's corner. The cap in FlyingSaucer carries the
 * same transform and has to change with it.
 */
const lifted = (
  <g transform="translate(356 418) rotate(-10)">
    <g fill="none" stroke="#3f3d56" strokeWidth="15" strokeLinecap="round">
      <path d="M-54 6c-30-8-42-34-40-58M54 6c30-8 42-34 40-58" />
      <path d="M-22 70c-4 20-12 30-24 38M22 70c2 20 10 32 24 36" />
    </g>
    {creatureBody}
  </g>
)

const pointing = (
  <g transform="translate(128 580)">
    <ellipse cx="2" cy="112" rx="84" ry="10" fill="#ccc" />
    <g fill="none" stroke="#3f3d56" strokeWidth="15" strokeLinecap="round" strokeLinejoin="round">
      <path d="M50-2c30-6 52-28 68-54M-54 10c-22 10-26 30-14 46" />
      <path d="M-24 70v36h-10M24 70v36h10" />
    </g>
    {creatureBody}
  </g>
)

export default function FlyingSaucer({ primaryColor }: DrawingProps) {
  return (
    <>
      {sky}
      <path d="M245 134a110 104 0 0 1 220 0c-40 26-180 26-220 0z" fill={primaryColor} />
      {domeShine}
      {saucer}
      {lifted}
      <path d={creatureCap} transform="translate(356 418) rotate(-10)" fill={primaryColor} />
      {pointing}
    </>
  )
}
