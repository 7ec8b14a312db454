/** The small one-eyed creature around its middle, without arms and legs. */
export const creatureBody = (
  <>
    <path d="M0-74c42 0 62 32 62 76S44 80 0 80-62 46-62 2s20-76 62-76z" fill="#3f3d56" />
    <path d="M-34 42c6 22 62 22 68 0-4 34-64 34-68 0z" fill="#2f2e41" />
    <circle cy="-14" r="34" fill="#fff" />
    <circle cx="5" cy="-11" r="16" fill="#2f2e41" />
    <circle cx="11" cy="-17" r="5" fill="#fff" />
  </>
)

export const creatureCap = 'M-49-60a50 42 0 0 1 98 0h35a7 7 0 0 1 0 14H-45a7 7 0 0 1-4-14z'
