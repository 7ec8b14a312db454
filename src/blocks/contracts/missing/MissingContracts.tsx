import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useChange } from '@/core/util/useChange'
import type { Client, Location, Worker } from '@/domain/records/people'
import { useRefreshPageAction } from '@/shell/page/useRefreshPageAction'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { CenteredContent } from '@/ui/primitives/layout/CenteredContent'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { BulkContractForm } from './BulkContractForm'
import { MissingContractGroups } from './MissingContractGroups'
import { groupMissingContracts } from './missingContractGroups'
import { useMissingContracts } from './useMissingContracts'

interface MissingContractsProps {
  worker?: Worker
  client?: Client
  location?: Location
}

/** The contracts that booked shifts lack, by type, and the form that makes those of one type. */
export function MissingContracts({ worker, client, location }: MissingContractsProps) {
  const { t } = useI18n('modules.contracts.missing')
  const [groupKey, setGroupKey] = useQueryParam({ name: 'type' })
  const { missingContracts, isFetching, refetch, error } = useMissingContracts({
    worker,
    client,
    location,
    // no rows come and go while someone fills them in
    isHeld: Boolean(groupKey),
  })
  useRefreshPageAction(refetch)
  const groups = useMemo(
    () => missingContracts && groupMissingContracts(missingContracts),
    [missingContracts],
  )
  const group = groups?.find(({ key }) => key === groupKey)
  // all of them are made: the list goes on being searched, and doesn't open them again if more go missing
  useChange(Boolean(group), (isThere) => {
    if (groups && groupKey && !isThere) setGroupKey(null)
  })
  // a later failure leaves what someone is filling in, but doesn't mean that none are missing
  if (!groups || (!groups.length && (isFetching || error))) {
    return error ? (
      <CenteredContent>
        <ErrorMessage error={error} onRetry={refetch} />
      </CenteredContent>
    ) : (
      <LoadingScreen message={t('loading')} />
    )
  }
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
