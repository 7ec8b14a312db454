import { groupBy } from 'es-toolkit'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import type { Action } from '@/ui/actions/action'
import { Callout } from '@/ui/primitives/notices/Callout'
import { useNameOfCandidate } from '../model/useNameOfCandidate'
import type { ChosenWorker } from '../model/workerChoice'

interface LostWorkersNoticeProps {
  lost: readonly ChosenWorker[]
  actions?: readonly Action[]
}

/** Says which chosen workers can't be booked any more, and for which days. */
export function LostWorkersNotice({ lost, actions }: LostWorkersNoticeProps) {
  const { t } = useI18n('client.requests.lost-workers')
  const { formatDate } = useLocale()
  const shifts = useSyncModels(
    'shifts',
    lost.map(({ shiftId }) => shiftId),
  )
  const datesByShift = new Map(shifts.map(({ id, date }) => [id, formatDate(date)]))
  const nameOf = useNameOfCandidate(shifts[0]?.location)
  const lostByWorker = groupBy(lost, ({ workerId }) => workerId)
  const workers = useSyncModels('workers', Object.keys(lostByWorker).map(Number))
  return (
    <Callout
      variant="warning"
      icon="calendar-times"
      title={t('title')}
      message={t('message')}
      actions={actions}
    >
      {workers.map((worker) => (
        <div key={worker.id}>
          <strong>{nameOf(worker)}</strong>:{' '}
          {lostByWorker[worker.id]?.flatMap(({ shiftId }) => datesByShift.get(shiftId) ?? []).join(', ')}
        </div>
      ))}
    </Callout>
  )
}
