/*
 * Draws a server rack and a monitor with a dead face, and between them a small figure holding two
 * loose cable ends. Parts with fixed colours are built once as module constants, and ErrorDrawing
 * adds the tinted ones. SVG paints in document order, so the sequence in ErrorDrawing decides what
 * covers what.
 */
import type { DrawingProps } from '../drawing'
import { creatureBody, creatureCap } from './creature'

const background = (
  <>
    <path
      d="M30 420C0 200 160 44 400 54c150-4 240-64 420-30s296 190 250 370-150 230-330 236-280 10-420 4S50 560 30 420z"
      fill="#f2f2f2"
    />
    <ellipse cx="560" cy="650" rx="552" ry="44" fill="#e6e6e6" />
  </>
)

/**
 * The fill comes from the group that ErrorDrawing puts around these paths, and each string also
 * serves as its React key.
 */
const leaves = [
  'M150 640C70 560 40 450 62 330c66 70 104 190 88 310z',
  'M146 640C130 500 150 380 214 290c34 120 8 260-68 350z',
  'M150 640C60 620 12 560 0 470c80 14 140 80 150 170z',
]

/**
 * The first path draws pale veins on the leaves, which show because the rack is painted after
 * them. The units stand 98 apart and are 82 high, which leaves gaps of 16.
 */
const rack = (
  <>
    <path
      d="M64 340c50 90 80 190 84 300M210 300c-30 110-52 220-62 340"
      fill="none"
      stroke="#fff"
      strokeWidth="5"
      opacity=".4"
    />
    <rect x="128" y="116" width="240" height="536" rx="18" fill="#2f2e41" />
    <path d="M146 652h36v14h-36zM314 652h36v14h-36z" fill="#2f2e41" />
    {[140, 238, 336, 434, 532].map((y) => (
      <g key={y} transform={`translate(148 ${y})`}>
        <rect width="200" height="82" rx="8" fill="#3f3d56" />
        <path d="M20 26h92M20 42h92M20 58h92" stroke="#2f2e41" strokeWidth="7" strokeLinecap="round" />
      </g>
    ))}
  </>
)

const monitor = (
  <>
    <path d="M846 530h92l14 106H832z" fill="#a8a8a8" />
    <rect x="784" y="630" width="216" height="20" rx="10" fill="#3f3d56" />
    <rect x="700" y="226" width="384" height="308" rx="20" fill="#3f3d56" />
    <rect x="720" y="246" width="344" height="236" rx="8" fill="#e6e6e6" />
    <circle cx="892" cy="508" r="9" fill="#d0cde1" />
    <g fill="none" stroke="#a8a8a8" strokeWidth="13" strokeLinecap="round" strokeLinejoin="round">
      <path d="M812 310l32 32M844 310l-32 32M940 310l32 32M972 310l-32 32M826 426c30-38 102-38 132 0" />
    </g>
  </>
)

/**
 * The cables start at the rack's right edge, 128 + 240 = 368, and at the monitor's bottom edge,
 * 226 + 308 = 534, so moving either device means redrawing them.
 */
const creature = (
  <>
    <ellipse cx="550" cy="646" rx="96" ry="11" fill="#ccc" />
    <g fill="none" strokeLinecap="round" strokeLinejoin="round">
      <path d="M368 280c64 0 40 130 70 150M744 534c0 70-56 60-68-60" stroke="#2f2e41" strokeWidth="9" />
      <path d="M496 420c-26 14-44 16-60 10M602 420c30 26 50 42 72 46" stroke="#3f3d56" strokeWidth="17" />
      <path
        d="M524 490c-4 70-4 110-6 144h-14M574 490c4 70 6 110 8 144h14"
        stroke="#3f3d56"
        strokeWidth="17"
      />
    </g>
    <g transform="translate(549 410) scale(1.2)">{creatureBody}</g>
    <g fill="#a8a8a8">
      <rect x="418" y="404" width="30" height="44" rx="7" transform="rotate(-12 433 426)" />
      <rect x="662" y="440" width="30" height="44" rx="7" transform="rotate(-8 677 462)" />
    </g>
    <path
      d="M430 366l10-26M462 372l22-18M402 376l-10-22M700 420l22-20M712 452l30-4M676 414l4-28"
      stroke="#ccc"
      strokeWidth="7"
      strokeLinecap="round"
    />
  </>
)

/**
 * Each pair of lights sits at the middle of a unit, 140 + 41 = 181 for the first, so these numbers
 * follow the list in rack. The cap repeats the transform around creatureBody; changing one alone
 * would pull the two apart.
 */
export default function ErrorDrawing({ primaryColor }: DrawingProps) {
  return (
    <>
      {background}
      <g fill={primaryColor}>
        {leaves.map((leaf) => (
          <path key={leaf} d={leaf} />
        ))}
      </g>
      {rack}
      <g fill={primaryColor}>
        {[181, 279, 377, 475, 573].map((y) => (
          <g key={y}>
            <circle cx="292" cy={y} r="8" />
            <circle cx="320" cy={y} r="8" />
          </g>
        ))}
      </g>
      {monitor}
      {creature}
      <path d={creatureCap} transform="translate(549 410) scale(1.2)" fill={primaryColor} />
    </>
  )
}
