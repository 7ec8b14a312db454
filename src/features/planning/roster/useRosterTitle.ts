import { useNameOfLocation } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { useRoster } from './rosterContext'

/** Whose roster it is: that of a pool, or of "Cook -> The Anchor". */
export function useRosterTitle(): string {
  const { planningPool, roles = [], locations } = useRoster()
  const titleOfRole = useTitleOfRole()
  const nameOfLocation = useNameOfLocation()
  if (planningPool?.title) return planningPool.title
  const places = locations.map(nameOfLocation).join(', ')
  const work = roles.map((role) => titleOfRole(role, true)).join(', ')
  return work && places ? `${work} -> ${places}` : places
}
