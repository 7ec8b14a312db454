/*
 * Shows two parts of the contract template blocks as gallery exhibits with made-up data. The
 * template PDF and its one placed field are built once, when the module loads; each mounted editor
 * starts from them and keeps its changes in its own state. The settings fields stand in a form
 * that starts from fixed data and saves nothing.
 */
import { useState } from 'react'
import { TemplatePages } from '@/blocks/contract-templates/editor/ContractTemplateEditor'
import { ContractTemplateEditorProvider } from '@/blocks/contract-templates/editor/ContractTemplateEditorProvider'
import { ContractTypeSettingsFields } from '@/blocks/contract-templates/settings/ContractTypeSettingsFields'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormSection } from '@/ui/forms/FormSection'
import type { Exhibit } from '@/ui/gallery/exhibit'
import { writePdf } from '@/ui/gallery/writePdf'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import type { ContractParty } from '@/ui/pdf/signing/signingEnums'

const parties: readonly ContractParty[] = ['Client', 'Worker']
const lines = [
  'Overeenkomst van opdracht',
  // biome-ignore lint/suspicious/noTemplateCurlyInString: a merge field
  'Beste ${worker.user.first_name}, je werkt bij ${client.name}.',
  'De partijen spreken het volgende af.',
]
const template = writePdf(30, lines, [0, 0, 90, 180, 270])
/**
 * The type and the party of this field are among those that the editor below is given.
 */
const placed: SigningTemplateField[] = [
  { key: 'a3f5c9d2-1111-4000-8000-000000000001', page: 0, type: 'Signature', party: 'Client', x: 60, y: 400 },
]

function Editor() {
  const [fields, setFields] = useState(placed)
  // The initialiser runs once per mount. Made in the render itself, there would be a new blob and
  // another url for the pages at each change of a field.
  const [url] = useState(() => URL.createObjectURL(new Blob([template])))
  return (
    <ContractTemplateEditorProvider
      parties={parties}
      allowedFieldTypes={['Signature', 'Initials', 'CurrentDate', 'TextInput']}
      value={fields}
      onChange={setFields}
    >
      <TemplatePages url={url} />
    </ContractTemplateEditorProvider>
  )
}

/**
 * The duration is in ISO 8601 form: P1Y6M is one year and six months.
 */
const initialData = {
  parties: ['Tenant', 'Client'],
  settings: {
    auto_create_at_booking_or_placement: true,
    default_valid_through_date_type: 'DefaultDuration',
    default_contract_duration: 'P1Y6M',
  },
}

const Settings = () => (
  <Form form={useForm({ initialData, onSubmit: () => {} })}>
    <FormSection name="settings" title="Instellingen" icon="cogs">
      <ContractTypeSettingsFields />
    </FormSection>
  </Form>
)

export const exhibits: Exhibit[] = [
  { name: 'ContractTemplateEditor', Component: Editor, isLarge: true },
  { name: 'ContractTypeSettingsFields', Component: Settings },
]
