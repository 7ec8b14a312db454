import type { Placement } from '@floating-ui/react'

const placements = {
  'top-center': 'top',
  'bottom-center': 'bottom',
  'top-end': 'top-end',
  'top-start': 'top-start',
  'bottom-end': 'bottom-end',
  'bottom-start': 'bottom-start',
  'left-center': 'left',
  'right-center': 'right',
  'right-start': 'right-start',
  'right-end': 'right-end',
  'left-start': 'left-start',
  'left-end': 'left-end',
} as const satisfies Record<string, Placement>

/** Where a layer lies beside what it belongs to. */
export type TooltipPlacement = keyof typeof placements

export const toFloatingPlacement = (placement: TooltipPlacement): Placement => placements[placement]

const opposites = { top: 'bottom', bottom: 'top', left: 'right', right: 'left' } as const

type Side = keyof typeof opposites

const sideOf = (placement: string) => placement.split('-')[0] as Side

/** The other placements to try when there is no room: first the other side, then the rest. */
export function listFallbacks(placement: TooltipPlacement): TooltipPlacement[] {
  const all = Object.keys(placements) as TooltipPlacement[]
  const [side, alignment] = placement.split('-') as [Side, string]
  const rank = (other: TooltipPlacement) => {
    if (sideOf(other) === opposites[side]) return other.endsWith(alignment) ? 0 : 1
    return sideOf(other) === side ? 2 : 3
  }
  return all.filter((other) => other !== placement).sort((a, b) => rank(a) - rank(b))
}
