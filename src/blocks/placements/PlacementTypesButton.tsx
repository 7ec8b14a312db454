import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { LinkButton } from '@/ui/buttons/LinkButton'

/** Leads to the placement types, for who lacks one that fits; what they were doing stays open. */
export function PlacementTypesButton() {
  const t = useBundleTranslator('modules.bookings.create-bookings.error')
  return (
    <LinkButton
      icon="cogs"
      label={t('view-placement-types')}
      linkTo={staffRoutes.settings('placementTypes').index}
      openLinkInNewTab
    />
  )
}
