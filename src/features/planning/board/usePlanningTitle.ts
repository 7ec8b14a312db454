/*
 * Makes the title of the board from its pool, or else from its work and places.
 */
import { useLocale } from '@/core/i18n/locale'
import { getJobTitle } from '@/domain/labels/jobTitle'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { usePlanning } from './planningContext'

/** What is being planned: the pool, or "Cook -> The Anchor". */
export function usePlanningTitle(): string {
  const { planningPool, jobs = [], roles = [], locations } = usePlanning()
  const { locale } = useLocale()
  const titleOfRole = useTitleOfRole()
  const nameOfLocation = useNameOfLocation()
  if (planningPool?.title) return planningPool.title
  // Jobs go before roles, which count when there are no jobs.
  const work = jobs.length
    ? jobs.map((job) => getJobTitle(job, locale))
    : roles.map((role) => titleOfRole(role, true))
  const places = locations.map(nameOfLocation).join(', ')
  // The arrow needs both sides: without work the places stand alone, and without places the title
  // is empty, even if there is work.
  return work.length && places ? `${work.join(', ')} -> ${places}` : places
}
