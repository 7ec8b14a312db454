import styled from '@emotion/styled'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { withFilterParameter } from '@/core/query/withFilterParameter'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { RouterLink } from '@/ui/primitives/RouterLink'

interface CutoffNoticeProps {
  date: Date
  /** The first day that shows. */
  firstDate: Date
  /** Where shifts are listed that the store doesn't hold any more. */
  shiftsTableUri: string
  /** Where staff book on those days. */
  bookingUri?: string
}

/** Tells from which day on all shifts are here. */
export function CutoffNotice({ date, firstDate, shiftsTableUri, bookingUri }: CutoffNoticeProps) {
  const t = useBundleTranslator('modules.timetable')
  const { formatDate } = useLocale()
  const shown = { date: { type: 'Date', operator: '>=', value: toApiDate(firstDate) } }
  // by itself the table may begin today, or have the filter of the view that was last chosen there
  const uri = withFilterParameter(`${shiftsTableUri}?view=`, shown)
  const text = t(
    'before-cutoff',
    { formattedCutoffDate: formatDate(date) },
    { tags: [({ children }) => <TextLink to={uri}>{children}</TextLink>] },
  )
  const booking =
    bookingUri &&
    t('book-before-cutoff', {}, { tags: [({ children }) => <TextLink to={bookingUri}>{children}</TextLink>] })
  const message = (
    <span>
      {text} {booking}
    </span>
  )
  return <NoContent icon="history" iconColor="primary" message={message} margin={3} />
}

const TextLink = styled(RouterLink)`
  text-decoration: underline;
`
