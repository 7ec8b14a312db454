import { getLocationName } from '@/domain/labels/locationName'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { useRoster } from './rosterContext'

/** Whose roster it is: that of a pool, or of "Cook -> The Anchor". */
export function useRosterTitle(): string {
  const { planningPool, roles = [], locations } = useRoster()
  const titleOfRole = useTitleOfRole()
  if (planningPool?.title) return planningPool.title
  const places = locations.map(getLocationName).join(', ')
  const work = roles.map((role) => titleOfRole(role, true)).join(', ')
  return work && places ? `${work} -> ${places}` : places
}
