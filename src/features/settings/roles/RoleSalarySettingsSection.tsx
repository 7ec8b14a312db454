/*
 * Lays out what a role allows in pay: labor relations, salary houses, and a lowest and highest
 * hourly rate. The fields have short names because the section around them is called
 * salary_settings, the object in the role where their values belong.
 */
import { emptyListAsNull } from '@/blocks/settings/emptyListAsNull'
import { useI18n } from '@/core/i18n/useI18n'
import { LaborRelation } from '@/domain/enums/people'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelIcons } from '@/ui/icons/modelIcons'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { RoleSalaryHousesField } from './RoleSalaryHousesField'

/** What rate agreements and placements for the role may use. */
export function RoleSalarySettingsSection() {
  const { t } = useI18n('settings.roles.form.salary')
  // The sections inside have no name of their own, so they add a heading but no level to the data.
  // The choice of labor relations passes through emptyListAsNull on its way to the form. Both
  // rates may be left out as null, and neither input takes less than zero.
  return (
    <FormSection name="salary_settings" title={t('title')} icon={modelIcons.workerRate.icon}>
      <Markdown source={t('intro')} />
      <FormField name="allowed_labor_relations" optional>
        <EnumSelect multiple nullable enumeration={LaborRelation} transformValue={emptyListAsNull} />
      </FormField>
      <FormSection sub title={t('houses.title')} icon={modelIcons.salaryHouse.icon}>
        <RoleSalaryHousesField name="allowed_salary_houses" />
      </FormSection>
      <FormSection sub title={t('custom.title')} icon="circle-euro">
        <FieldRow>
          <FormField name="min_hourly_rate" optional>
            <CurrencyInput nullable min={0} />
          </FormField>
          <FormField name="max_hourly_rate" optional>
            <CurrencyInput nullable min={0} />
          </FormField>
        </FieldRow>
      </FormSection>
    </FormSection>
  )
}
