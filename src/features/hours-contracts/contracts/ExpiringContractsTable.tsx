import styled from '@emotion/styled'
import { countBy, isNumber, isString } from 'es-toolkit'
import { type ComponentProps, useMemo } from 'react'
import { useContracts } from '@/blocks/contracts/useContracts'
import { parseDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { useColumns } from '@/domain/cells/useColumns'
import { ClientLabel } from '@/domain/labels/ClientLabel'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { Contract } from '@/domain/records/contracts'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { useKeptState } from '@/shell/routes/useKeptState'
import { DateInput } from '@/ui/dates/DateInput'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { sortByLabel } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { ToolbarRow } from '@/ui/table/ToolbarRow'
import { getUsualEnd, selectExpiringContracts } from './expiringContracts'

type ExpiringContractsTableProps = Omit<ComponentProps<typeof DataView<Contract>>, 'attributes'>

const firstToEnd = { attribute: 'valid_through', direction: 'asc' } as const

/** Contracts that are about to end, in the coming days or until the day that the user chooses. */
export function ExpiringContractsTable(view: ExpiringContractsTableProps) {
  const t = useBundleTranslator('modules.contracts.expiring')
  const { attr } = useI18n()
  const today = useToday()
  const [chosenEnd, setChosenEnd] = useKeptState<ApiDate | undefined>('before', undefined, isString)
  const before = chosenEnd ?? getUsualEnd(today)
  const [typeId, setTypeId] = useKeptState<RecordId | null>('contract type', null, isNumber)
  const contracts = useContracts()
  const expiring = useMemo(
    () => selectExpiringContracts(contracts, today, before),
    [contracts, today, before],
  )
  const records = useMemo(
    () => (typeId ? expiring.filter(({ contract_type_id }) => contract_type_id === typeId) : expiring),
    [expiring, typeId],
  )
  return (
    <>
      <ToolbarRow wrap padding={[2, 3]}>
        <Choice width={220}>
          <FieldLayout label={t('before-date')}>
            <DateInput
              icon="less-than-equal"
              minDate={parseDate(today)}
              value={before}
              onChange={(date) => setChosenEnd(date || today)}
            />
          </FieldLayout>
        </Choice>
        <Choice width={360}>
          <FieldLayout label={attr('contract_type_id')}>
            <ContractTypeFilter contracts={expiring} value={typeId} onChange={setTypeId} />
          </FieldLayout>
        </Choice>
      </ToolbarRow>
      <DataProvider records={records} defaultSortBy={firstToEnd}>
        <DataView<Contract>
          list={{ itemIcon: modelIcons.contract.icon }}
          {...view}
          attributes={useExpiryColumns()}
          table={{ showPageInfo: true, ...view.table }}
        />
      </DataProvider>
    </>
  )
}

interface ContractTypeFilterProps {
  /** What the choices are counted in. */
  contracts: readonly Contract[]
  value: RecordId | null
  onChange: (id: RecordId | null) => void
}

function ContractTypeFilter({ contracts, ...choice }: ContractTypeFilterProps) {
  const types = useSyncResource('contractTypes')
  const options = useMemo(() => {
    const counts = countBy(contracts, ({ contract_type_id }) => contract_type_id)
    return sortByLabel(types.map(({ id, title }) => ({ value: id, label: title, count: counts[id] ?? 0 })))
  }, [types, contracts])
  return <Select<RecordId | null> {...choice} nullable options={options} />
}

function useExpiryColumns() {
  const { attr } = useI18n()
  const { formatDate } = useLocale()
  return useColumns<DataViewAttribute<Contract>>(
    () => [
      { accessor: 'type.title', header: attr('contract_type'), listRole: 'meta' },
      {
        accessor: 'worker_id',
        listRole: 'title',
        list: { render: ({ row: { worker } }) => worker && getWorkerName(worker) },
        render: ({ row: { worker } }) =>
          worker ? (
            <WorkerLabel worker={worker} linkTo={staffRoutes.workers.show(worker.id).contracts} />
          ) : (
            <EmptyValue />
          ),
      },
      {
        accessor: 'client_id',
        listRole: 'title',
        list: { render: ({ row: { client } }) => client?.name },
        render: ({ row: { client } }) =>
          client ? (
            <ClientLabel client={client} linkTo={staffRoutes.clients.show(client.id).contracts} />
          ) : (
            <EmptyValue />
          ),
      },
      { accessor: 'valid_from', dataType: 'date', listRole: 'meta', table: { fixedWidth: 150 } },
      {
        accessor: 'valid_through',
        listRole: 'meta',
        table: { fixedWidth: 150 },
        render: ({ row: { valid_through } }) => <strong>{formatDate(valid_through)}</strong>,
      },
    ],
    [attr, formatDate],
  )
}

const Choice = styled.div<{ width: number }>`
  width: ${({ width }) => width}px;
  max-width: 100%;
`
