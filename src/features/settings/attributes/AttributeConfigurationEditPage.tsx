/*
 * Edits the custom attributes of one kind of record without overwriting what colleagues saved in
 * the meantime. On submit, the attributes the form started from, those it holds now and the latest
 * known ones go through keepChangesOfOthers, and the result is what gets saved.
 */
import { useRef } from 'react'
import { modelRegistry } from '@/blocks/settings/modelRegistry'
import { useSaveResource } from '@/core/actions/useSaveResource'
import { AttributeModel } from '@/core/enums/attributes'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import type { AttributeConfiguration } from '@/domain/records/attributes'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Page } from '@/shell/page/Page'
import { usePageTitle } from '@/shell/routes/usePageTitle'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { AttributesEditorField } from './AttributesEditorField'
import { keepChangesOfOthers } from './attributeTree'

interface AttributeConfigurationEditPageProps {
  attributeConfiguration: AttributeConfiguration
}

/** The attributes that the agency adds to one kind of record. */
export function AttributeConfigurationEditPage({
  attributeConfiguration,
}: AttributeConfigurationEditPageProps) {
  const model = useEnumLabel(AttributeModel)(attributeConfiguration.model)
  const t = useBundleTranslator('settings.attributes')
  const title = usePageTitle('settings.attributes.edit', { model }) ?? undefined
  const { id, updated_at: openedAt, model_attributes: opened } = attributeConfiguration
  // The dates are compared as text, which holds as long as both are in the same sortable format.
  // On a tie, or without a stored copy, the prop is used.
  const stored = useSyncModel('attributeConfigurations', id)
  // the device's copy may also be the older one
  const latest = stored && (stored.updated_at ?? '') > (openedAt ?? '') ? stored : attributeConfiguration
  const saveConfiguration = useSaveResource<AttributeConfiguration>({
    resource: modelRegistry.AttributeConfiguration.resource,
    model: attributeConfiguration,
    toastMessage: false,
    redirectTo: staffRoutes.settings('attributeConfigurations').index,
  })
  /** What the form held when it was last saved: that is no colleague's change. */
  const saved = useRef<{ since: typeof opened; attributes: typeof opened }>(undefined)
  const form = useForm<AttributeConfiguration>({
    initialData: attributeConfiguration,
    async onSubmit(data) {
      const { model_attributes: attributes } = data
      // The last save is the starting point only while the prop still has the same array as at
      // that save. Once a new array comes in, the comparison by identity fails and that array
      // takes over.
      const before = saved.current?.since === opened ? saved.current.attributes : opened
      const merged = keepChangesOfOthers(before, attributes, latest.model_attributes)
      await saveConfiguration({ ...data, model_attributes: merged })
      // Keeps the form's own attributes, not the merged ones: a colleague's attribute that the
      // form never held would otherwise seem to be removed here at the next save. If saving
      // rejects, this isn't reached and the earlier starting point stays.
      saved.current = { since: opened, attributes }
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
