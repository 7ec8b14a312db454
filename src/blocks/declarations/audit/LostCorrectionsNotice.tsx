/*
 * Renders a warning callout that names the worker and date of each shift it is given, below a
 * message that is told how many there are. It keeps no state of its own: the OK button only calls
 * back, so the notice stays until the parent stops rendering it.
 */
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { mark } from '@/core/text/labelled'
import { getWorkerName } from '@/core/titles/personName'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import { Box } from '@/ui/primitives/layout/Box'
import { Callout } from '@/ui/primitives/notices/Callout'

interface LostCorrectionsNoticeProps {
  /**
   * The ids become React keys, so no shift may be in here twice. An empty list still shows the
   * callout, with a count of 0.
   */
  shifts: readonly ApprovableShift[]
  onClose: () => void
}

/** Says which corrections came too late, as somebody else was first with the hours. */
export function LostCorrectionsNotice({ shifts, onClose }: LostCorrectionsNoticeProps) {
  const { t, word } = useI18n('modules.declarations.audit')
  const { formatDate } = useLocale()
  return (
    <Box padding={2}>
      <Callout
        variant="warning"
        icon="exclamation-triangle"
        message={t('lost-corrections', { count: shifts.length })}
        actions={[{ key: 'close', icon: 'check', label: word('ok'), onAction: onClose }]}
      >
        {shifts.map(({ id, date, worker }) => (
          <div key={id}>
            <strong>{getWorkerName(worker)}</strong>
            {mark(':')} {formatDate(date, dateFormats.friendlyWithShortWeekDay)}
          </div>
        ))}
      </Callout>
    </Box>
  )
}
