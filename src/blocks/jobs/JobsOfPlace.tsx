/*
 * Surrounds `JobsList` with what it reads from: a filter, a resource view that is narrowed to the
 * given client or location, and a page action that opens the form for a new job with both ids
 * filled in.
 */
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { compact } from '@/core/util/lists'
import type { Client, Location } from '@/domain/records/people'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { PageActionRegistration } from '@/shell/page/PageActionRegistration'
import { JobsList } from './JobsList'

interface JobsOfPlaceProps {
  client?: Client
  /**
   * Makes `location_id` an excluded filter key as well. `client_id` is excluded in either case, as
   * the place is already fixed by the base filter.
   */
  location?: Location
}

/** The jobs of a client or a location, with the way to a new one. */
export function JobsOfPlace({ client, location }: JobsOfPlaceProps) {
  const { word } = useI18n()
  return (
    <FilterProvider type="Job" exceptKeys={compact(['client_id', location && 'location_id'])}>
      <PageActionRegistration
        icon="message-plus"
        label={word('create-job')}
        uri={staffRoutes.jobs.create({ klant: client?.id, locatie: location?.id })}
      />
      <ResourceViewProvider
        resource="jobs"
        baseFilter={filterFromObject({ client_id: client?.id, location_id: location?.id })}
      >
        <JobsList client={client} location={location} />
      </ResourceViewProvider>
    </FilterProvider>
  )
}
