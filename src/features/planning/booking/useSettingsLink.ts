import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'

/** Gives the settings that a problem lies in, when it isn't about the rates of one worker or client. */
export function useSettingsLink(errorCode: string): { linkTo: string; label: string } | undefined {
  const t = useBundleTranslator('modules.bookings.create-bookings.error')
  if (/:(NoSalary\w+|MissingMediationAmount)Component$/.test(errorCode)) {
    return { linkTo: staffRoutes.settings('costComponents').index, label: t('view-cost-components') }
  }
  return /:(Missing)?MarginFormula/.test(errorCode)
    ? { linkTo: staffRoutes.settings('marginFormulas').index, label: t('view-margin-formulas') }
    : undefined
}
