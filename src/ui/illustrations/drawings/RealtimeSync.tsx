/*
 * Draws a monitor, a phone and a tablet that show the same card at three sizes, with a ticked
 * badge at the top right. card holds the fixed colours and accent the tinted spots. Both use the
 * card's own 170 by 118 space and are placed by the same transform on a device, so that pair has
 * to change together.
 */
import type { DrawingProps } from '../drawing'

const card = (
  <>
    <rect width="170" height="118" rx="10" fill="#fff" />
    <path d="M70 30h78M70 48h52" stroke="#d0cde1" strokeWidth="9" strokeLinecap="round" />
    <path d="M18 78h134" stroke="#e6e6e6" strokeWidth="7" strokeLinecap="round" />
  </>
)

const devices = (
  <>
    <path
      d="M90 132C150 20 300-8 430 22s236 82 262 214 4 262-120 300-330 26-440-8S30 244 90 132z"
      fill="#f2f2f2"
    />
    <ellipse cx="364" cy="566" rx="340" ry="24" fill="#e6e6e6" />
    <path d="M270 440h120l14 104H256z" fill="#d0d2d5" />
    <rect x="212" y="538" width="236" height="20" rx="10" fill="#a8a8a8" />
    <rect x="92" y="96" width="476" height="348" rx="22" fill="#3f3d56" />
    <rect x="112" y="116" width="436" height="282" rx="8" fill="#d0cde1" />
    <circle cx="330" cy="421" r="8" fill="#d0cde1" />
    <g transform="translate(200 168) scale(1.42)">{card}</g>
    <rect x="34" y="286" width="150" height="280" rx="20" fill="#2f2e41" />
    <rect x="45" y="312" width="128" height="226" rx="6" fill="#e6e6e6" />
    <path d="M94 299h30" stroke="#d0cde1" strokeWidth="5" strokeLinecap="round" />
    <g transform="translate(53 346) scale(.66)">{card}</g>
    <path d="M56 446h104M56 466h72M56 486h92" stroke="#ccc" strokeWidth="6" strokeLinecap="round" />
    <rect x="456" y="268" width="232" height="298" rx="20" fill="#2f2e41" />
    <rect x="472" y="288" width="200" height="250" rx="6" fill="#e6e6e6" />
    <g transform="translate(487 308)">{card}</g>
    <path d="M490 456h164M490 480h110M490 504h138" stroke="#ccc" strokeWidth="8" strokeLinecap="round" />
  </>
)

const checkMark = (
  <path
    d="M590 96l24 24 46-48"
    fill="none"
    stroke="#fff"
    strokeWidth="15"
    strokeLinecap="round"
    strokeLinejoin="round"
  />
)

export default function RealtimeSync({ primaryColor }: DrawingProps) {
  // These shapes have no fill of their own and inherit the tint from the group they are placed in.
  const accent = (
    <>
      <circle cx="38" cy="38" r="20" />
      <rect x="104" y="90" width="48" height="17" rx="8.5" />
    </>
  )
  // The accents can wait until all devices are painted because no card lies under another device:
  // the monitor's runs from 200 to 200 + 170 × 1.42 = 441, between the phone's edge at 184 and the
  // tablet's at 456.
  return (
    <>
      {devices}
      <g fill={primaryColor}>
        <g transform="translate(200 168) scale(1.42)">{accent}</g>
        <g transform="translate(53 346) scale(.66)">{accent}</g>
        <g transform="translate(487 308)">{accent}</g>
        <circle cx="625" cy="98" r="66" />
      </g>
      {checkMark}
    </>
  )
}
