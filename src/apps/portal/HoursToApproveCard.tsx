import { useI18n } from '@/core/i18n/useI18n'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'

interface HoursToApproveCardProps {
  /** Where the texts stand. */
  namespace: string
  /** Of the shifts that wait; without any there is no card. */
  count: number
  linkTo: string
}

export function HoursToApproveCard({ namespace, count, linkTo }: HoursToApproveCardProps) {
  const { t } = useI18n(namespace)
  if (!count) return null
  return (
    <CardListItem
      icon="marker"
      title={t('title')}
      body={t('body')}
      warning={t('status', { count })}
      linkTo={linkTo}
    />
  )
}
