import { useQueryParamModel } from '@/core/query/useQueryParamModel'
import { Page } from '@/shell/page/Page'
import { CreatePlacementForm } from './CreatePlacementForm'

/** A new placement; a link can say of whom and where. */
export function CreatePlacementPage() {
  const worker = useQueryParamModel('workers', 'kandidaat')
  const client = useQueryParamModel('clients', 'klant')
  const location = useQueryParamModel('locations', 'locatie')
  return (
    <Page type="Form" scroll={false}>
      <CreatePlacementForm worker={worker} client={client} location={location} />
    </Page>
  )
}
