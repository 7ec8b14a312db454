/*
 * Shows what still depends on a contract type and holds its children back until the contracts are
 * counted. The count comes from the API, while placement types and signup flows are filtered from
 * the synced store. All three end up as lines of one warning, which is left out when there is
 * nothing to tell.
 */
import type { ReactNode } from 'react'
import { type FilterQuery, filterFromObject, isNestedQuery } from '@/core/filter/query'
import { keepValuesPlain } from '@/core/i18n/plainValues'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import type { Contract } from '@/domain/records/contracts'
import type { RecordId } from '@/domain/records/values'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'

/**
 * Searches a filter tree at any depth for the key of this type, such as contractType:7 for id 7.
 * How the entries are combined plays no part: one mention is enough. A missing filter requires
 * nothing.
 */
const requires = (filter: FilterQuery | null | undefined, typeId: RecordId): boolean =>
  (filter?.q ?? []).some((entry) =>
    isNestedQuery(entry) ? requires(entry, typeId) : entry.key === `contractType:${typeId}`,
  )

interface ContractTypeUsageProps {
  id: RecordId
  /** The question whether to delete it: it waits until the contracts are counted. */
  children?: ReactNode
}

/** Who notices when a contract type changes or goes. */
export function ContractTypeUsage({ id, children }: ContractTypeUsageProps) {
  const { t } = useI18n('modules.contracts.types.form.usage')
  // Only the total is used, so a page of one record will do.
  const { pageInfo, error, refetch } = useUpToDateApiQuery<Contract>(
    '/resources/contracts',
    { filter: filterFromObject({ contract_type_id: id }), pageSize: 1 },
    ['contracts'],
    { isSilent: true },
  )
  const placementTypes = useSyncResource('placementTypes').filter((type) =>
    requires(type.required_contracts, id),
  )
  const signupFlows = useSyncResource('signupFlows').filter((flow) => flow.contract_type_id === id)
  const lists = [
    { key: 'placement-types', records: placementTypes },
    { key: 'signup-flows', records: signupFlows },
  ]
  // A total that is zero or not yet known adds no line, and neither does a list without records.
  // Two placement types that require this contract type share one line, with their titles joined
  // by a comma.
  const uses = [
    ...(pageInfo?.totalRecords ? [t('contracts', { count: pageInfo.totalRecords })] : []),
    ...lists.flatMap(({ key, records }) =>
      records.length ? t(key, { titles: records.map(({ title }) => title).join(', ') }) : [],
    ),
  ]
  // The warning can already list synced records while the count is still under way. Any total,
  // even 0, lets the children through; before that they are replaced by a loader, or by the
  // failure with a retry. Without children neither of those is shown.
  return (
    <>
      {uses.length > 0 && (
        <InfoMessage
          markdown
          iconColor="warning"
          message={[t('intro'), ...uses.map((use) => `- ${keepValuesPlain(use)}`)].join('\n')}
        />
      )}
      {pageInfo
        ? children
        : children && (error ? <ReadFailure error={error} onRetry={refetch} /> : <BlockLoader />)}
    </>
  )
}
