// The worker's pages of planned work.
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useGoBack } from '@/core/routes/useGoBack'
import { useSyncModel } from '@/core/store/readers'
import type { Shift } from '@/domain/records/shifts'
import { Page } from '@/shell/page/Page'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'
import { Button } from '@/ui/buttons/Button'
import { Flex } from '@/ui/primitives/Flex'
import { WorkerCalendar } from '../calendar/WorkerCalendar'
import { BookedShiftDetails } from '../shift-details/BookedShiftDetails'

export const WorkerCalendarPage = () => (
  <Page scroll={false}>
    <WorkerCalendar />
  </Page>
)

const isPlanned = ({ status }: Shift) => status === 'Booked' || status === 'Declared'

export function WorkerCalendarShiftPage() {
  const { t, word } = useI18n('worker')
  const { formatDate } = useLocale()
  const id = Number(usePageRoute()?.match.params.shift)
  const shift = useSyncModel('shifts', id)
  const goBack = useGoBack()
  if (!shift || !isPlanned(shift)) return <NotFoundPage />
  const back = { key: 'back', icon: 'arrow-left', label: word('back') } as const
  return (
    <Page
      title={t('page-titles.calendar>shift', { date: formatDate(shift.date) })}
      actions={[{ ...back, onAction: goBack }]}
    >
      <BookedShiftDetails shift={shift} />
      <Flex justifyContent="center" padding={3}>
        <Button plain icon={back.icon} label={back.label} onClick={goBack} />
      </Flex>
    </Page>
  )
}
