/*
 * Reads the query parameters of a link and hands them to the create form as records and a start
 * date, then sends the user to the new contract after saving.
 */
import { parseDate } from '@/core/dates/parse'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useQueryParamModel } from '@/core/query/useQueryParamModel'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { Page } from '@/shell/page/Page'
import { ContractCreateForm } from './ContractCreateForm'

/** A new contract; a link can say of which type, with whom and from when. */
export function ContractCreatePage() {
  const worker = useQueryParamModel('workers', 'kandidaat')
  const client = useQueryParamModel('clients', 'klant')
  const location = useQueryParamModel('locations', 'locatie')
  const contractType = useQueryParamModel('contractTypes', 'type')
  // Only text shaped like 2026-03-11 is parsed; an absent value or another shape such as
  // 11-03-2026 becomes null, which leaves the start date open.
  const [from] = useQueryParam({ name: 'vanaf' })
  // The redirect takes the first record of the answer, and gives no route when there is none.
  return (
    <Page type="Form">
      <ContractCreateForm
        worker={worker}
        client={client}
        location={location}
        contractType={contractType}
        validFrom={from && /^\d{4}-\d{2}-\d{2}$/.test(from) ? parseDate(from) : null}
        redirectTo={({ records: [contract] }) =>
          contract && staffRoutes.administration.contracts.show(contract.id)
        }
      />
    </Page>
  )
}
