import { useApiQuery } from '@/core/actions/useApiQuery'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import type { RecordId } from '@/domain/records/values'
import { InfoMessage } from '@/shell/page/InfoMessage'

/** Work is paid out by the method that it was booked with, so without that it never is. */
export function PayoutMethodUsage({ id }: { id: RecordId }) {
  const { t } = useI18n('settings.payout-method')
  const { pageInfo } = useApiQuery(
    '/resources/shifts',
    { filter: filterFromObject({ payout_method_id: id, status: ['Booked', 'Declared'] }), pageSize: 1 },
    undefined,
    true,
  )
  const count = pageInfo?.totalRecords
  if (!count) return null
  return (
    <InfoMessage
      icon="exclamation-triangle"
      iconColor="warning"
      message={t('usage', { count })}
      margin={[0, 0, 3]}
    />
  )
}
