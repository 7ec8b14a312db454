import { modelRegistry } from '@/blocks/settings/modelRegistry'
import { useModelForm } from '@/blocks/settings/useModelForm'
import { AttributeModel } from '@/core/enums/attributes'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import type { AttributeConfiguration } from '@/domain/records/attributes'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Page } from '@/shell/page/Page'
import { usePageTitle } from '@/shell/routes/usePageTitle'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { AttributesEditorField } from './AttributesEditorField'
import { keepChangesOfOthers } from './attributeTree'

interface AttributeConfigurationEditPageProps {
  attributeConfiguration: AttributeConfiguration
}

const defaultValues: Partial<AttributeConfiguration> = { model_attributes: [] }

/** The attributes that the agency adds to one kind of record. */
export function AttributeConfigurationEditPage({
  attributeConfiguration,
}: AttributeConfigurationEditPageProps) {
  const model = useEnumLabel(AttributeModel)(attributeConfiguration.model)
  const t = useBundleTranslator('settings.attributes')
  const title = usePageTitle('settings.attributes.edit', { model }) ?? undefined
  const { id, updated_at: openedAt, model_attributes: opened } = attributeConfiguration
  const stored = useSyncModel('attributeConfigurations', id)
  // the device's copy may also be the older one
  const latest = stored && (stored.updated_at ?? '') > (openedAt ?? '') ? stored : attributeConfiguration
  const form = useModelForm<AttributeConfiguration>({
    model: modelRegistry.AttributeConfiguration,
    record: attributeConfiguration,
    defaultValues,
    resourceOptions: {
      redirectTo: staffRoutes.settings('attributeConfigurations').index,
      prepareData: (data) => ({
        ...data,
        model_attributes: keepChangesOfOthers(opened, data.model_attributes, latest.model_attributes),
      }),
    },
  })
  return (
    <Page type="Form" icon="cabinet-filing" title={title}>
      <Form form={form}>
        <FormSection>
          {attributeConfiguration.model === 'Shift' && <InfoMessage message={t('shift-fields')} />}
          <AttributesEditorField name="model_attributes" hideLabel />
        </FormSection>
        <FormActions />
      </Form>
    </Page>
  )
}
