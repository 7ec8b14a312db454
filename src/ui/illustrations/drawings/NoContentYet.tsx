/*
 * Draws a person with a tablet beside an easel that holds an empty sheet. NoContentYet builds the
 * figure from back to front: legs, far arm, head, shirt, tablet, near arm. Arms and shirt take
 * primaryColor, so they are drawn there, in between the shared constants.
 */
import type { DrawingProps } from '../drawing'

const room = (
  <>
    <path
      d="M36 300C20 150 96 34 238 22s262 40 290 168 0 256-90 306-246 42-322 4S46 408 36 300z"
      fill="#f2f2f2"
    />
    <ellipse cx="276" cy="530" rx="262" ry="26" fill="#e6e6e6" />
    <g fill="none" stroke="#d0d2d5" strokeWidth="5" strokeLinecap="round">
      <path d="M62 524c0-70-8-110-22-150M62 470c-14-16-26-22-40-24M61 440c10-20 20-28 34-32" />
      <path d="M508 524c-2-60 4-100 16-132M506 480c-12-18-22-24-36-26" />
    </g>
    <g fill="#d0d2d5">
      <path d="M42 380c-22-20-24-44-12-70 20 20 26 44 12 70zM24 448C2 450-4 438 0 424c16 2 26 10 24 24zM94 410c-2-20 10-32 30-34 2 20-8 34-30 34z" />
      <path d="M522 398c-14-26-8-48 12-66 14 26 10 48-12 66zM472 456c-22 2-32-10-34-28 20-2 32 8 34 28z" />
    </g>
  </>
)

const easel = (
  <>
    <g stroke="#3f3d56" strokeWidth="11" strokeLinecap="round">
      <path d="M366 66v410" stroke="#2f2e41" />
      <path d="M344 90l-66 434M388 90l66 434" />
    </g>
    <rect x="262" y="106" width="208" height="252" rx="6" fill="#d0cde1" />
    <rect x="272" y="116" width="188" height="232" rx="3" fill="#fff" />
    <rect x="248" y="356" width="236" height="16" rx="8" fill="#3f3d56" />
  </>
)

/**
 * Round ends would carry the 33-wide trousers 16.5 past y = 514, beyond the soles, so they are cut
 * square. Their tops at 330 are hidden by the shirt, whose hem is at 340.
 */
const legs = (
  <>
    <ellipse cx="166" cy="530" rx="70" ry="9" fill="#ccc" />
    <g fill="none" strokeLinecap="round" strokeLinejoin="round">
      <path d="M152 330l-10 184M176 330l14 184" stroke="#2f2e41" strokeWidth="33" strokeLinecap="butt" />
      <path d="M138 522h22M186 522h22" stroke="#3f3d56" strokeWidth="15" />
    </g>
  </>
)

const head = (
  <>
    <path d="M128 88c-20 10-26 40-18 66 4 22-4 34-14 44 24 6 46-4 52-28z" fill="#2f2e41" />
    <path d="M152 128h24v38c-4 12-20 12-24 0z" fill="#a0616a" />
    <path d="M138 96c4-24 56-24 58 6 2 32-8 48-24 48-22 0-38-24-34-54z" fill="#a0616a" />
    <path d="M128 112c-8-46 26-58 46-50 20-4 32 14 26 34-18 4-32-2-40-12 0 22-8 34-18 42z" fill="#2f2e41" />
  </>
)

/**
 * The wrist starts at 190, 296, close to the near arm's end at 176, 294. That arm is painted
 * later, so its round end laps over the wrist.
 */
const tablet = (
  <>
    <path d="M190 296l26-8" stroke="#a0616a" strokeWidth="17" strokeLinecap="round" />
    <rect x="206" y="226" width="15" height="82" rx="6" fill="#3f3d56" transform="rotate(24 214 266)" />
    <circle cx="213" cy="288" r="9" fill="#a0616a" />
  </>
)

const nearArm = 'M142 192c-8 40-2 78 34 102'

/**
 * Runs about 16 to the right of the near arm's middle, just past the sleeve's half width of 12. It
 * marks the arm off from the shirt, which has the same colour.
 */
const armFold = (
  <path
    d="M158 198c-8 38 0 68 30 87"
    fill="none"
    stroke="#2f2e41"
    strokeWidth="4"
    strokeLinecap="round"
    opacity=".3"
  />
)

export default function NoContentYet({ primaryColor }: DrawingProps) {
  return (
    <>
      {room}
      {easel}
      {legs}
      <path
        d="M180 186c20 30 24 62 14 92"
        fill="none"
        stroke={primaryColor}
        strokeWidth="24"
        strokeLinecap="round"
      />
      {head}
      <path
        d="M128 176c8-10 20-14 26-14 4 8 18 8 22 0 10 2 20 8 22 22 4 46-2 100 2 156h-66c2-60-12-104-6-164z"
        fill={primaryColor}
      />
      {tablet}
      <path d={nearArm} fill="none" stroke={primaryColor} strokeWidth="24" strokeLinecap="round" />
      {armFold}
    </>
  )
}
