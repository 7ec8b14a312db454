/*
 * Draws a warning whose text and way out depend on the reader. Staff get a button to the flow
 * settings, while others get the help contacts below the message.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { TenantHelpContacts } from '@/shell/help/TenantHelpContacts'
import { Callout } from '@/ui/primitives/notices/Callout'

/** Says that no rules are set for what was chosen, and who can set them. */
export function NoFlowNotice({ isStaff }: { isStaff: boolean }) {
  const { t } = useI18n('components.shifts.create-shifts.no-flow')
  // The settings open in a new tab, so the current page stays as it is, with anything filled in on
  // it.
  return (
    <Callout
      variant="warning"
      icon="exclamation-triangle"
      title={t('title')}
      message={t(isStaff ? 'staff' : 'client')}
      actions={
        isStaff
          ? [
              {
                icon: 'bezier-curve',
                label: t('open-settings'),
                uri: staffRoutes.settings('flowConfigurations').index,
                openLinkInNewTab: true,
              },
            ]
          : undefined
      }
    >
      {!isStaff && <TenantHelpContacts margin={[2, 0, 0]} />}
    </Callout>
  )
}
