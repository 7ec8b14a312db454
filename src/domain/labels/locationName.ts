import { getLocationTitle } from '@/core/titles/recordTitle'
import type { Location } from '@/domain/records/people'

/** The name alone; a location without one goes by its client's. */
export const getLocationName = (location: Pick<Location, 'name' | 'client'> | null | undefined): string =>
  location?.name || getLocationTitle(location)
