import { useSyncModel } from '../store/readers'
import { getLocationTitle } from './recordTitle'

/** The title of the location that a record, such as a shift, belongs to. */
export const useLocationTitle = ({ location_id }: { location_id?: number | null }): string =>
  getLocationTitle(useSyncModel('locations', location_id))
