import { useI18n } from '@/core/i18n/useI18n'
import { Callout } from '@/ui/primitives/notices/Callout'

/** Stands above a form whose record was deleted while it was open. */
export function DeletedRecordNotice() {
  const { t } = useI18n('errors.deleted-record')
  return <Callout error title={t('title')} message={t('message')} margin={3} />
}
