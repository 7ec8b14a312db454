import { useQueryParamModel } from '@/core/query/useQueryParamModel'
import { Page } from '@/shell/page/Page'
import { CreateJobForm } from './form/CreateJobForm'

/** A new job; a link can say for which client, location and role. */
export function CreateJobPage() {
  const location = useQueryParamModel('locations', 'locatie')
  const client = useQueryParamModel('clients', 'klant')
  const role = useQueryParamModel('roles', 'rol')
  return (
    <Page type="Form">
      <CreateJobForm client={client} location={location} role={role} />
    </Page>
  )
}
