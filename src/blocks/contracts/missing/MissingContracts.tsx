import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useMissingContracts } from '@/domain/contracts/useMissingContracts'
import type { Client, Location, Worker } from '@/domain/records/people'
import { useReadAfterChanges } from '@/shell/dataviews/useReadAfterChanges'
import { useRefreshPageAction } from '@/shell/page/useRefreshPageAction'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { CenteredContent } from '@/ui/primitives/layout/CenteredContent'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { BulkContractForm } from './BulkContractForm'
import { MissingContractGroups } from './MissingContractGroups'
import { groupMissingContracts } from './missingContractGroups'

interface MissingContractsProps {
  worker?: Worker
  client?: Client
  location?: Location
}

/** Milliseconds from one search to the next: the platform goes through all shifts. */
const restTime = 5 * 60_000

/** The contracts that booked shifts lack, by type, and the form that makes those of one type. */
export function MissingContracts({ worker, client, location }: MissingContractsProps) {
  const { t } = useI18n('modules.contracts.missing')
  const { missingContracts, isFetching, refetch, error, ...query } = useMissingContracts({
    worker,
    client,
    location,
  })
  const [groupKey, setGroupKey] = useQueryParam({ name: 'type' })
  useReadAfterChanges({
    read: query.read,
    resources: ['shifts', 'contracts'],
    // no rows come and go while someone fills them in
    isPaused: isFetching || Boolean(groupKey),
    notBefore: query.dataUpdatedAt + restTime,
  })
  useRefreshPageAction(refetch)
  const groups = useMemo(
    () => missingContracts && groupMissingContracts(missingContracts),
    [missingContracts],
  )
  // a later failure leaves what someone is filling in
  if (!groups) {
    return error ? (
      <CenteredContent>
        <ErrorMessage error={error} onRetry={refetch} />
      </CenteredContent>
    ) : (
      <LoadingScreen message={t('loading')} />
    )
  }
  const group = groups.find(({ key }) => key === groupKey)
  return (
    <>
      {isFetching && <ProgressBar positionAbsolute />}
      {group ? (
        <BulkContractForm
          key={group.key}
          contracts={group.contracts}
          onRefresh={refetch}
          onBack={() => setGroupKey(null)}
        />
      ) : (
        <MissingContractGroups groups={groups} onSelect={setGroupKey} />
      )}
    </>
  )
}
