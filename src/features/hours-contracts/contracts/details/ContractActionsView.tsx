/*
 * Shows the log of signing actions of a contract as an inline table, oldest first. The records go
 * into a data provider that sorts them, and the column definitions decide how each is drawn. The
 * address column shows only the IP address and keeps the user agent in a tooltip.
 */
import styled from '@emotion/styled'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useColumns } from '@/domain/cells/useColumns'
import type { ContractAction } from '@/domain/records/contracts'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { KeyValueList } from '@/ui/lists/KeyValueList'
import { Tooltip } from '@/ui/overlays/Tooltip'
import { ContractParty } from '@/ui/pdf/signing/signingEnums'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Code } from '@/ui/primitives/text/Code'

/**
 * Ascending by time, so that the log reads as the course of the signing. It stands outside the
 * component to remain the same object on every render.
 */
const inOrder = { attribute: 'created_at', direction: 'asc' } as const

/** What each party did to sign, and from where. */
export function ContractActionsView({ actions }: { actions: readonly ContractAction[] }) {
  const t = useBundleTranslator('modules.contracts.actions')
  // The empty dependency list holds because no column uses anything from the component's scope. A
  // column that needs a translation or a prop must add it there.
  const attributes = useColumns<DataViewAttribute<ContractAction>>(
    () => [
      { accessor: 'created_at', dataType: 'dateTime', listRole: 'meta', table: { fixedWidth: 220 } },
      { accessor: 'party', dataType: ContractParty, listRole: 'title', table: { fixedWidth: 160 } },
      {
        accessor: 'action',
        listRole: 'title',
        table: { width: 1 },
        // The action is shown as the raw value from the record, not translated as the party is.
        render: ({ row }) => <Code inline>{row.action}</Code>,
      },
      { accessor: 'description', listRole: 'body', table: { width: 3 } },
      { accessor: 'ip_address', listRole: 'meta', render: ({ row }) => <Device action={row} /> },
    ],
    [],
  )
  return (
    <DataProvider records={actions} defaultSortBy={inOrder} disableFilters>
      <DataView<ContractAction> inline attributes={attributes} emptyMessage={t('no-actions')} />
    </DataProvider>
  )
}

/**
 * Takes the whole action because the address and the user agent belong together: one is the label,
 * both are in the tooltip.
 */
const Device = ({ action: { ip_address, user_agent } }: { action: ContractAction }) => (
  <Tooltip
    trigger={
      <span>
        <IconLabel icon="network-wired" label={ip_address} />
      </span>
    }
  >
    <DeviceFacts>
      <KeyValueList
        items={[
          { key: 'ip_address', icon: 'network-wired', title: ip_address },
          { key: 'user_agent', icon: 'browser', title: user_agent },
        ]}
      />
    </DeviceFacts>
  </Tooltip>
)

/**
 * The fixed width keeps a long user agent string from stretching the tooltip.
 */
const DeviceFacts = styled.div`
  width: 240px;
`
