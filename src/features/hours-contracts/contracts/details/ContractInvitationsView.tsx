/*
 * Lists the invitations to sign a contract in an inline table without filters, with the party,
 * email address, time of creation and time of signing of each.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useColumns } from '@/domain/cells/useColumns'
import type { ContractInvitation } from '@/domain/records/contracts'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ContractParty } from '@/ui/pdf/signing/signingEnums'

/** Who was asked to sign, and who did. */
export function ContractInvitationsView({ invitations }: { invitations: readonly ContractInvitation[] }) {
  const t = useBundleTranslator('modules.contracts.invitations')
  // The columns use nothing from the component, so they can be built once with an empty dependency
  // list.
  const attributes = useColumns<DataViewAttribute<ContractInvitation>>(
    () => [
      { accessor: 'party', dataType: ContractParty, listRole: 'title' },
      { accessor: 'email', listRole: 'meta' },
      { accessor: 'created_at', dataType: 'dateTime', listRole: 'meta' },
      { accessor: 'signed_at', dataType: 'dateTime', listRole: 'meta' },
    ],
    [],
  )
  // No default sorting is passed, unlike in the list of actions, which is sorted by time.
  return (
    <DataProvider records={invitations} disableFilters>
      <DataView<ContractInvitation> inline attributes={attributes} emptyMessage={t('no-invitations')} />
    </DataProvider>
  )
}
