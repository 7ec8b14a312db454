/*
 * Draws two clipboards with empty ruled sheets, a tilted one behind an upright one. They share one
 * clip shape: NoData tints its path and lays the hole on top, which is white paint and not an
 * opening.
 */
import type { DrawingProps } from '../drawing'

const backBoard = (
  <>
    <ellipse cx="324" cy="602" rx="300" ry="26" fill="#e6e6e6" />
    <g transform="rotate(12 412 330)">
      <rect x="204" y="70" width="376" height="486" rx="26" fill="#a8a8a8" />
      <rect x="226" y="94" width="332" height="438" rx="10" fill="#f2f2f2" />
      <path d="M226 300h332M226 362h332M226 424h332M226 486h332" stroke="#d0d2d5" strokeWidth="3" />
    </g>
  </>
)

/**
 * The sheet's lower right corner is cut from 410, 496 to 332, 574, and the last path is the fold
 * that fills the cut. The rule at 504 stops at 394, short of the edge at 402.
 */
const frontBoard = (
  <>
    <rect x="34" y="94" width="400" height="506" rx="28" fill="#3f3d56" />
    <path
      d="M70 120h328a12 12 0 0 1 12 12v364l-78 78H70a12 12 0 0 1-12-12V132a12 12 0 0 1 12-12z"
      fill="#fff"
    />
    <path d="M58 232h352M58 300h352M58 368h352M58 436h352M58 504h336" stroke="#e6e6e6" strokeWidth="3" />
    <path d="M410 496h-66a12 12 0 0 0-12 12v66z" fill="#d0cde1" />
  </>
)

/**
 * The outline runs from -16 to 176, so its middle is x = 80. The translates put that on the
 * boards' centres: 154 + 80 = 234 in front and 312 + 80 = 392 behind, where the rotate must match
 * that of backBoard.
 */
const clip =
  'M0 26h38a42 42 0 0 1 84 0h38a16 16 0 0 1 16 16v26a10 10 0 0 1-10 10H-6a10 10 0 0 1-10-10V42A16 16 0 0 1 0 26z'

const clipHole = <circle cx="80" cy="24" r="17" fill="#fff" />

export default function NoData({ primaryColor }: DrawingProps) {
  return (
    <>
      {backBoard}
      <g transform="rotate(12 412 330) translate(312 34)">
        <path d={clip} fill={primaryColor} />
        {clipHole}
      </g>
      {frontBoard}
      <g transform="translate(154 58)">
        <path d={clip} fill={primaryColor} />
        {clipHole}
      </g>
    </>
  )
}
