/*
 * Lists the contract types in a table page with an action to add one, and links each row to its
 * edit page. ResourceViewProvider names the resource and the attributes for quick search, and
 * DataView draws the columns described in attributes. The signing method is stored on a row as an
 * id only, so its cell looks up the record in the synced store.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import { useColumns } from '@/domain/cells/useColumns'
import { SigningAdapter } from '@/domain/enums/adapters'
import type { ContractType } from '@/domain/records/contracts'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { ContractParty } from '@/ui/pdf/signing/signingEnums'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { getEnumIcon } from '@/ui/primitives/EnumValueIcon'
import { IconLabel } from '@/ui/primitives/IconLabel'

const routes = staffRoutes.settings('contractTypes')

/** The kinds of contracts that the agency makes. */
export function ContractTypesList() {
  const { t } = useI18n('settings.contract-types')
  // With as const the key and icon keep their literal types instead of widening to string.
  const addAction = { key: 'add', icon: 'plus', label: t('add'), uri: routes.create } as const
  return (
    <ResourceViewProvider resource="contractTypes" quickSearchAttributes={['id', 'title', 'parties']}>
      <Page type="Table" actions={[addAction]}>
        <DataView<ContractType>
          attributes={useColumns(() => attributes, [])}
          linkTo={({ id }) => routes.edit(id)}
        />
      </Page>
    </ResourceViewProvider>
  )
}

/**
 * Declared below the component that uses it, which works because the callback there reads it
 * during rendering, when the module has been fully evaluated.
 */
const attributes: DataViewAttribute<ContractType>[] = [
  { accessor: 'title', listRole: 'title' },
  { accessor: 'parties', dataType: ContractParty, listRole: 'meta' },
  {
    accessor: 'signing_method_id',
    listRole: 'meta',
    table: { width: 0.5 },
    // A component rather than a direct look-up, so that the hook runs inside a component of its
    // own for each cell.
    render: ({ row }) => <SigningMethodLabel id={row.signing_method_id} />,
  },
  {
    accessor: 'settings.auto_create_at_booking_or_placement',
    dataType: 'boolean',
    listRole: 'meta',
    table: { fixedWidth: 120 },
  },
]

function SigningMethodLabel({ id }: { id: ContractType['signing_method_id'] }) {
  const method = useSyncModel('signingMethods', id)
  // Covers a type without a signing method as well as an id for which the store gives no record.
  if (!method) return <EmptyValue />
  // The colour is read with optional chaining: an adapter that the enum does not list leaves it
  // undefined instead of failing the cell.
  return (
    <IconLabel
      icon={getEnumIcon(SigningAdapter, method.adapter)}
      color={SigningAdapter.enum[method.adapter]?.color}
      label={method.title}
    />
  )
}
