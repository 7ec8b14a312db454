import styled from '@emotion/styled'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { RouterLink } from '@/ui/primitives/RouterLink'

interface CutoffNoticeProps {
  date: Date
  /** Where shifts are listed that the store doesn't hold any more. */
  shiftsTableUri: string
}

/** Tells from which day on all shifts are here. */
export function CutoffNotice({ date, shiftsTableUri }: CutoffNoticeProps) {
  const t = useBundleTranslator('modules.timetable')
  const { formatDate } = useLocale()
  const text = t(
    'before-cutoff',
    { formattedCutoffDate: formatDate(date) },
    { tags: [({ children }) => <TextLink to={shiftsTableUri}>{children}</TextLink>] },
  )
  return <NoContent icon="history" iconColor="primary" message={<span>{text}</span>} margin={3} />
}

const TextLink = styled(RouterLink)`
  text-decoration: underline;
`
