import { useI18n } from '@/core/i18n/useI18n'
import { type SettingsResourceName, staffRoutes } from '@/core/routes/staffRoutes'
import { Callout } from '@/ui/primitives/notices/Callout'

interface NoMethodsNoticeProps {
  /** The namespace of the form's texts. */
  texts: string
  methods: SettingsResourceName
}

/** In the place of a choice that an agency without any method doesn't have yet. */
export function NoMethodsNotice({ texts, methods }: NoMethodsNoticeProps) {
  const { t } = useI18n(`${texts}.no-methods`)
  const create = {
    key: 'create',
    icon: 'plus',
    label: t('button'),
    uri: staffRoutes.settings(methods).create,
    openLinkInNewTab: true,
  } as const
  return (
    <Callout
      icon="exclamation-triangle"
      variant="warning"
      title={t('title')}
      message={t('message')}
      actions={[create]}
    />
  )
}
