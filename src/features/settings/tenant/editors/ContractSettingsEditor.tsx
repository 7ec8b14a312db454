/*
 * The form for the labor relations that the agency works with, one list in which several can be
 * chosen. The schema takes a list of known values, null or no value at all.
 */
import { z } from 'zod/v3'
import { emptyListAsNull } from '@/blocks/settings/emptyListAsNull'
import { useI18n } from '@/core/i18n/useI18n'
import { LaborRelation } from '@/domain/enums/people'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { type SettingEditorProps, useSettingsForm } from '../settingEditor'

// none stored means all
const validation = z.object({ labor_relations: z.array(LaborRelation.schema).nullish() })

/** In which ways people work for the agency. */
export function ContractSettingsEditor(props: SettingEditorProps<'Contract'>) {
  // Null has a meaning of its own here, so an emptied choice is turned into null before it reaches
  // the form, instead of staying a list with nothing in it.
  const { t } = useI18n('settings.tenant-settings.contracts')
  return (
    <Form form={useSettingsForm({ ...props, validation })}>
      <FormSection>
        <FormField name="labor_relations" label={t('labor_relations')}>
          <EnumSelect enumeration={LaborRelation} multiple nullable transformValue={emptyListAsNull} />
        </FormField>
      </FormSection>
      <FormActions />
    </Form>
  )
}
