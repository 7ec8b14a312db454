/*
 * Warns when a house is meant for clients while no margin formula would use it, and links to the
 * page that creates one. It follows the target and labor relation in the form.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import type { SalaryHouse } from '@/domain/records/rates'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Callout } from '@/ui/primitives/notices/Callout'

/** What clients pay comes from a salary house only where a margin formula starts from their rate. */
export function NoClientFormulaNotice() {
  const t = useBundleTranslator('modules.salary-houses.form.no-client-formula')
  const target = useFormData<SalaryHouse['target']>('target')
  const laborRelation = useFormData<SalaryHouse['labor_relation']>('labor_relation')
  // A formula without a labor relation fits every house; one with a relation only fits a house
  // with the same one.
  const isUsed = useSyncResource('marginFormulas').some(
    ({ source_rate, labor_relation }) =>
      source_rate === 'ClientRate' && (!labor_relation || labor_relation === laborRelation),
  )
  if (target !== 'ClientRate' || isUsed) return null
  // The link opens in a new tab, so the form stays open with what was filled in.
  return (
    <Callout
      icon="exclamation-triangle"
      variant="attention"
      message={t('message')}
      actions={[
        {
          key: 'create',
          icon: modelIcons.marginFormula.icon,
          label: t('button'),
          uri: staffRoutes.settings('marginFormulas').create,
          openLinkInNewTab: true,
        },
      ]}
    />
  )
}
