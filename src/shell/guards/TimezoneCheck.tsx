import { formatHours } from '@/core/dates/format'
import { amsterdamOffset } from '@/core/dates/zone'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useOnOpen } from '@/core/util/useOnOpen'

const hour = 3_600_000
const second = 1 / 3600

/** Hours that the device's clock is ahead of the one in Amsterdam. */
export function checkTimezoneDifference(): number {
  const now = new Date()
  return (-now.getTimezoneOffset() * 60_000 - amsterdamOffset(now.getTime())) / hour
}

/** Tells once, at the start, when the device's clock is not in the agency's time zone. */
export function TimezoneCheck() {
  const { t } = useI18n('main.check-timezone')
  const feedback = useFeedback()
  useOnOpen(() => {
    const hours = checkTimezoneDifference()
    if (Math.abs(hours) <= second) return
    void feedback?.showDialog({
      title: t('title'),
      message: t('message', {
        timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
        difference: formatHours(hours, { showSign: true }),
      }),
      buttons: ['Confirm'],
    })
  })
  return null
}
