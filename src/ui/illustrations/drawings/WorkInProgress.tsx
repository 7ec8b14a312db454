/*
 * Draws a woman from behind at a desk, with code on her screen and a mug beside it, all within a
 * round backdrop. It returns shapes without an svg element, which the caller provides. The fixed
 * parts are shared module constants, and the component slips the coloured screen and the sign on
 * the mug between them, so their order matters.
 */
import type { DrawingProps } from '../drawing'

/**
 * The circle of radius 289 bounds the scene. The floor repeats that radius from x 12 to 566: at y
 * 372, 83 below the centre, half the chord is √(289² − 83²) ≈ 277, so its arc follows the
 * backdrop's edge.
 */
const room = (
  <>
    <circle cx="289" cy="289" r="289" fill="#e6e6e6" />
    <rect x="52" y="128" width="128" height="164" rx="6" fill="#a8a8a8" />
    <path d="M62 138h49v67H62zM121 138h49v67h-49zM62 215h49v67H62zM121 215h49v67h-49z" fill="#fff" />
    <path d="M74 196a12 12 0 0 1 12-12 16 16 0 0 1 25-2v23H78a9 9 0 0 1-4-9z" fill="#d0d2d5" />
    <path d="M42 292h148v10H42z" fill="#cacaca" />
    <path d="M440 150h98v10h-98z" fill="#a8a8a8" />
    <path d="M452 92h14v58h-14zM484 86h12v64h-12z" fill="#3f3d56" />
    <path d="M468 100h13v50h-13zM499 108l12-4 14 42-12 4z" fill="#d0cde1" />
    <path d="M12 372a289 289 0 0 0 554 0z" fill="#d0cde1" />
    <rect x="12" y="364" width="554" height="16" rx="8" fill="#3f3d56" />
    <path d="M262 300h54l6 64h-66z" fill="#a8a8a8" />
    <rect x="140" y="108" width="298" height="206" rx="14" fill="#2f2e41" />
  </>
)

/**
 * Rows stand 24 apart. From y 218 down they leave the middle free, where the head comes.
 */
const code = (
  <g fill="none" stroke="#fff" strokeWidth="8" strokeLinecap="round">
    <path d="M174 146h46M236 146h70M194 170h88M298 170h34M194 194h40M250 194h104M214 218h30M194 242h22M174 266h36" />
    <path d="M322 146h26M356 218h38M370 242h24M348 266h46" opacity=".55" />
  </g>
)

/**
 * The bottom lies at 300 + 52 + 12 = 364, the top of the desk.
 */
const mug = (
  <>
    <path d="M498 312h12a16 16 0 0 1 0 32h-12" fill="none" stroke="#fff" strokeWidth="8" />
    <path d="M448 300h54v52a12 12 0 0 1-12 12h-30a12 12 0 0 1-12-12z" fill="#fff" />
    <path
      d="M464 288c-6-10 6-14 0-26M484 288c-6-10 6-14 0-26"
      stroke="#a8a8a8"
      strokeWidth="4"
      strokeLinecap="round"
      fill="none"
    />
  </>
)

/**
 * Painted last, in front of desk and screen, with the chair back over her body. The chair's lower
 * corners and its arc of radius 289 keep to the backdrop's edge; with other numbers it would stick
 * out.
 */
const woman = (
  <>
    <path
      d="M226 400c-38 24-44 74-6 96M352 400c38 24 44 74 6 96"
      fill="none"
      stroke="#cacaca"
      strokeWidth="32"
      strokeLinecap="round"
    />
    <path d="M206 402c8-24 34-32 62-38h42c28 6 54 14 62 38l-10 152a289 289 0 0 1-146 0z" fill="#fff" />
    <path d="M274 330h30v38c-6 14-24 14-30 0z" fill="#9e616a" />
    <path d="M249 290a8 11 0 1 0 2 20h76a8 11 0 1 0 2-20z" fill="#9e616a" />
    <circle cx="289" cy="226" r="23" fill="#2f2e41" />
    <path d="M246 288c0-62 86-62 86 0 0 30-12 50-26 56h-34c-14-6-26-26-26-56z" fill="#2f2e41" />
    <path d="M268 250c12 8 30 8 42 0" fill="none" stroke="#d0cde1" strokeWidth="5" strokeLinecap="round" />
    <path d="M204 452a22 22 0 0 1 22-22h126a22 22 0 0 1 22 22l-6 115.5a289 289 0 0 1-158 0z" fill="#3f3d56" />
    <path d="M232 462h114M234 490h110" stroke="#2f2e41" strokeWidth="8" strokeLinecap="round" />
  </>
)

/**
 * The coloured screen leaves 14 of the dark monitor visible on each side, and has to come after
 * the room but before the code.
 */
export default function WorkInProgress({ primaryColor }: DrawingProps) {
  return (
    <>
      {room}
      <rect x="154" y="122" width="270" height="178" rx="4" fill={primaryColor} />
      {code}
      {mug}
      <path
        d="M464 324l-8 8 8 8M486 324l8 8-8 8M478 320l-6 24"
        fill="none"
        stroke={primaryColor}
        strokeWidth="4"
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      {woman}
    </>
  )
}
