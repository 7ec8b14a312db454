/*
 * Draws a man in front of a large dark portal, with a few balls on the ground. NotFound tints the
 * balls; their white highlights are a constant of their own because they must be painted after
 * them.
 */
import type { DrawingProps } from '../drawing'

/**
 * The pale circles overlap, so they grow denser towards the middle: .14 in the outer ring, 1 - .86
 * × .8 = .31 in the next, and about .62 where all three lie on top of each other.
 */
const portal = (
  <>
    <ellipse cx="400" cy="770" rx="392" ry="42" fill="#e6e6e6" />
    <circle cx="420" cy="372" r="368" fill="#f2f2f2" />
    <circle cx="420" cy="400" r="340" fill="#2f2e41" />
    <circle cx="420" cy="408" r="280" fill="#3f3d56" />
    <g fill="#d0cde1">
      <circle cx="420" cy="418" r="216" opacity=".14" />
      <circle cx="420" cy="428" r="150" opacity=".2" />
      <circle cx="420" cy="438" r="88" opacity=".45" />
      <path d="M196 250l5 13 13 5-13 5-5 13-5-13-13-5 13-5zM640 236l6 16 16 6-16 6-6 16-6-16-16-6 16-6z" />
      <circle cx="300" cy="150" r="5" />
      <circle cx="520" cy="122" r="4" />
      <circle cx="700" cy="420" r="5" />
      <circle cx="138" cy="420" r="4" />
      <circle cx="610" cy="560" r="4" />
    </g>
  </>
)

/**
 * The figure is drawn about x = 0, and the translate puts that line on the portal's centre. The
 * shirt reaches down to 596 and covers the square tops of the legs at 580.
 */
const man = (
  <g transform="translate(420 0)">
    <ellipse cx="4" cy="778" rx="98" ry="11" fill="#ccc" />
    <g fill="none" strokeLinecap="round" strokeLinejoin="round">
      <path d="M-22 580l-6 176M22 580l10 176" stroke="#a8a8a8" strokeWidth="40" strokeLinecap="butt" />
      <path d="M-32 766h-10M36 766h10" stroke="#2f2e41" strokeWidth="24" />
      <path d="M-69 566v18M69 566v18" stroke="#a0616a" strokeWidth="20" />
      <path d="M-48 440c-18 36-22 74-21 118M48 440c18 36 22 74 21 118" stroke="#d0d2d5" strokeWidth="28" />
    </g>
    <path d="M-62 448c2-24 18-34 44-38h36c26 4 42 14 44 38l-18 70v78H-44v-78z" fill="#fff" />
    <path d="M-44 584h88v12h-88z" fill="#2f2e41" />
    <path d="M-13 380h26v30c-4 12-22 12-26 0z" fill="#a0616a" />
    <path d="M-31 356a8 10 0 1 0 0 17h62a8 10 0 1 0 0-17z" fill="#a0616a" />
    <path d="M-33 352c-2-50 68-50 66 0 0 24-8 40-18 46h-30c-10-6-18-22-18-46z" fill="#2f2e41" />
  </g>
)

/**
 * Each highlight sits 14 left of its ball's centre and 16 above it, as 82, 722 does for the ball
 * at 96, 738, so the two have to move together.
 */
const shine = (
  <g fill="#fff" opacity=".35">
    <circle cx="82" cy="722" r="10" />
    <circle cx="172" cy="722" r="10" />
    <circle cx="127" cy="644" r="10" />
    <circle cx="646" cy="728" r="9" />
  </g>
)

export default function NotFound({ primaryColor }: DrawingProps) {
  return (
    <>
      {portal}
      {man}
      <g fill={primaryColor}>
        <circle cx="96" cy="738" r="45" />
        <circle cx="186" cy="738" r="45" />
        <circle cx="141" cy="660" r="45" />
        <circle cx="660" cy="744" r="38" />
      </g>
      {shine}
    </>
  )
}
