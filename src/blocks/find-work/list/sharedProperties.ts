import type { FindWorkShiftGroup } from '@/domain/find-work/context'

/** What all groups of a list have in common. */
export interface SharedProperties extends Partial<Pick<FindWorkShiftGroup, 'role' | 'flowPreset'>> {
  /** The group that shows the place of all. */
  placeOf?: FindWorkShiftGroup
}

/** Finds what every group would repeat, so that the list can say it once; a single group shares nothing. */
export function findSharedProperties(groups: readonly FindWorkShiftGroup[]): SharedProperties {
  const [first, ...others] = groups
  if (!first || !others.length) return {}
  const isShared = (read: (group: FindWorkShiftGroup) => unknown) =>
    Boolean(read(first)) && others.every((group) => read(group) === read(first))
  const { role, flowPreset } = first
  return {
    // a name that one group shows would tell where the others are
    ...(isShared(
      ({ location, canSeeClientAndLocationName }) =>
        location && `${location.id} ${canSeeClientAndLocationName}`,
    ) && { placeOf: first }),
    ...(isShared((group) => group.role?.id) && { role }),
    ...(flowPreset.key === 'WorkerCanBook' && isShared((group) => group.flowPreset.key) && { flowPreset }),
  }
}
