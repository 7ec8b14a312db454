/*
 * Shows a stored margin formula in two tabs, one to edit it and one to delete it. Both work on the
 * same record. The delete tab shows a message about the formula's usage above the form, and once
 * the formula is gone the route of the settings list is where the user goes next.
 */
import { TabbedRoutePage } from '@/blocks/settings/TabbedRoutePage'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { MarginFormula } from '@/domain/records/rates'
import { DeleteModelForm } from '@/shell/deleteModel/DeleteModelForm'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Tab } from '@/ui/tabs/Tab'
import { MarginFormulaForm } from './MarginFormulaForm'

export function MarginFormulaEditPage({ marginFormula }: { marginFormula: MarginFormula }) {
  const { t } = useI18n('settings.margin-formulas')
  return (
    <TabbedRoutePage>
      <Tab id="wijzigen" icon="edit" title={t('edit.tabs.edit')}>
        <MarginFormulaForm model={marginFormula} />
      </Tab>
      <Tab id="delete" icon="trash" iconColor="danger" title={t('edit.tabs.delete')} secondary>
        <InfoMessage iconColor="warning" message={t('usage')} margin={[0, 0, 3]} />
        <DeleteModelForm
          model={marginFormula}
          resource="margin_formulas"
          onDeleted={() => staffRoutes.settings('marginFormulas').index}
        />
      </Tab>
    </TabbedRoutePage>
  )
}
