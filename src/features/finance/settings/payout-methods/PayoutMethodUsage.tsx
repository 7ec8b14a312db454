import type { ReactNode } from 'react'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import type { RecordId } from '@/domain/records/values'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'

interface PayoutMethodUsageProps {
  id: RecordId
  /** The question whether to delete it. */
  children: ReactNode
}

/** Work is paid out by the method that it was booked with, so without that it never is: who deletes it has to know. */
export function PayoutMethodUsage({ id, children }: PayoutMethodUsageProps) {
  const { t } = useI18n('settings.payout-method')
  const { data, error, refetch } = useUpToDateApiQuery(
    '/resources/shifts',
    { filter: filterFromObject({ payout_method_id: id, status: ['Booked', 'Declared'] }), pageSize: 1 },
    ['shifts'],
    { isSilent: true },
  )
  if (!data) return error ? <ReadFailure error={error} onRetry={refetch} /> : <BlockLoader />
  const count = data.pageInfo?.totalRecords
  return (
    <>
      {Boolean(count) && (
        <InfoMessage iconColor="warning" message={t('usage', { count })} margin={[0, 0, 3]} />
      )}
      {children}
    </>
  )
}
