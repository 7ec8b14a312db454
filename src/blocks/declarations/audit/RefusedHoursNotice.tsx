/*
 * Renders a warning callout whose message the parent picks by key, and lists the worker and date
 * of each shift in a box of limited height, so that a long list scrolls instead of pushing the
 * rest away. Nothing is remembered here: the OK button calls back, and the parent decides whether
 * the notice goes.
 */
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { mark } from '@/core/text/labelled'
import { getWorkerName } from '@/core/titles/personName'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import { Box } from '@/ui/primitives/layout/Box'
import { ScrollBox } from '@/ui/primitives/layout/ScrollBox'
import { Callout } from '@/ui/primitives/notices/Callout'

interface RefusedHoursNoticeProps {
  /**
   * Goes to the translator unchanged, with the number of shifts as its count, so a new key also
   * needs a text in modules.declarations.audit.
   */
  text: 'lost-corrections' | 'changed-hours' | 'forbidden-hours'
  shifts: readonly ApprovableShift[]
  onClose: () => void
}

/** Names the hours that weren't approved or corrected after all, or that are to be looked at again. */
export function RefusedHoursNotice({ text, shifts, onClose }: RefusedHoursNoticeProps) {
  const { t, word } = useI18n('modules.declarations.audit')
  const { formatDate } = useLocale()
  return (
    <Box padding={2}>
      <Callout
        variant="warning"
        icon="exclamation-triangle"
        message={t(text, { count: shifts.length })}
        actions={[{ key: 'close', icon: 'check', label: word('ok'), onAction: onClose }]}
      >
        {/* the hours themselves need the room */}
        <ScrollBox height="20vh">
          {shifts.map(({ id, date, worker }) => (
            <div key={id}>
              <strong>{getWorkerName(worker)}</strong>
              {mark(':')} {formatDate(date, dateFormats.friendlyWithShortWeekDay)}
            </div>
          ))}
        </ScrollBox>
      </Callout>
    </Box>
  )
}
