/*
 * Renders the settings part of the document type form: the dates and checks a document needs,
 * whether workers may add it, and the files that go with it. Parts of it follow the form's current
 * values, so changing a toggle or the model type shows or hides warnings and inputs before
 * anything is saved. It has to stand inside the form whose values it reads.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { DocumentDateValidationType, type DocumentModelType, FileType } from '@/domain/enums/documents'
import type { AttributeEntry } from '@/domain/records/attributes'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { Select } from '@/ui/select/Select'
import { YesNoOtherField } from './YesNoOtherField'

const namespace = 'components.documents.types.form'

/**
 * The parent works out both counts from stored documents, so they don't change while the form is
 * edited. The section weighs them against the current toggles.
 */
interface DocumentTypeSettingsSectionProps {
  /** Those that count as they are, and would have to be looked at once verification is asked for. */
  unseenDocuments: number
  /** Those that end, also when the type no longer asks for an end date. */
  endingDocuments: number
}

/** What documents of a type need, and who adds them. */
export function DocumentTypeSettingsSection({
  unseenDocuments: count,
  endingDocuments,
}: DocumentTypeSettingsSectionProps) {
  const { t } = useI18n(namespace)
  // These paths start at the root of the form, because the calls are made outside the section that
  // adds the settings prefix. With one ending document, switching hasValidUntil off brings up the
  // warning at once.
  const hasValidUntil = useFormData<boolean | null | undefined>('settings.hasValidUntil')
  const requiresVerification = useFormData<boolean | null | undefined>('settings.requiresStaffVerification')
  // The worker question shows for Worker only. For another model type the field isn't rendered,
  // but a stored workerCanCreate still goes along on save.
  const model = useFormData<DocumentModelType | null | undefined>('model_type')
  return (
    <FormSection name="settings" title={t('sections.settings')} icon="cogs">
      <FormField name="titleAttribute" label={t('title-attribute')} optional>
        <TitleAttributeSelect />
      </FormField>
      <Toggle name="hasValidFrom" label={t('has-valid-from')} labelIcon="calendar-check" />
      <Toggle name="hasValidUntil" label={t('has-valid-until')} labelIcon="calendar-times" />
      {!hasValidUntil && endingDocuments > 0 && (
        <InfoMessage iconColor="warning" message={t('ending-documents', { count: endingDocuments })} />
      )}
      <Toggle
        name="requiresStaffVerification"
        label={t('requires-staff-verification')}
        labelIcon="badge-check"
      />
      {requiresVerification && count > 0 && (
        <InfoMessage iconColor="warning" message={t('unseen-documents', { count })} />
      )}
      {model === 'Worker' && <WorkerCanCreateField />}
      <FormField name="dateValidationType" label={t('date-validation-type')}>
        <EnumSelect enumeration={DocumentDateValidationType} />
      </FormField>
      <FormSection sub title={t('sections.files')} icon="file">
        <FileFields />
      </FormSection>
    </FormSection>
  )
}

function TitleAttributeSelect() {
  const { tt } = useI18n()
  // Read from the form and not from the saved type, so the options follow the attributes as they
  // are being edited.
  const attributes = flattenAttributes(useFormData<AttributeEntry[] | null | undefined>('model_attributes'))
  // An attribute whose label gives no text returns an empty list and so drops out of the options.
  // What gets stored is the attribute's name, not its label.
  const options = attributes.flatMap(({ name, label }) => {
    const text = tt(label)
    return text ? { value: name, label: text } : []
  })
  return <Select nullable options={options} />
}

/** The field may still hold a yes or no. */
const roleIds = {
  // A yes or no becomes an empty list, which a multiple select can work with; [5, 6] passes
  // unchanged.
  cast: (stored: unknown) => (Array.isArray(stored) ? stored : []),
  uncast: (ids: RecordId[]) => ids,
}

/**
 * True, false and a list of role ids share the one field workerCanCreate. The role select has no
 * name of its own here, because YesNoOtherField provides its name to its children.
 */
function WorkerCanCreateField() {
  const { t } = useI18n(`${namespace}.worker-can-create`)
  return (
    <YesNoOtherField
      name="workerCanCreate"
      label={t('label')}
      yesLabel={t('yes')}
      noLabel={t('no')}
      orLabel={t('roles')}
    >
      <ResourceSelect<RecordId[], 'roles'>
        multiple
        resource="roles"
        beginLabel={t('roles-label')}
        transformValue={roleIds}
      />
    </YesNoOtherField>
  )
}

function FileFields() {
  const { t } = useI18n(namespace)
  // The short name is enough here, since this component is rendered inside the settings section.
  const [hasNoFiles] = useFieldValue<boolean | null | undefined>('noFiles')
  // These bounds hold for each input by itself; that the maximum may not be below the minimum is
  // checked in the form's schema.
  const count = { min: 1, max: 10, step: 1, precision: 0, icon: 'copy', endLabel: t('files') } as const
  // With noFiles on, the inputs aren't rendered, yet a stored maximum of 4 is still sent. The
  // schema then skips its comparison.
  return (
    <>
      <Toggle name="noFiles" label={t('no-files')} labelIcon="ban" />
      {!hasNoFiles && (
        <>
          <FieldRow>
            <FormField name="minNumberOfFiles" label={t('min-number-of-files')}>
              <NumberInput {...count} />
            </FormField>
            <FormField name="maxNumberOfFiles" label={t('max-number-of-files')}>
              <NumberInput {...count} />
            </FormField>
            <FormField name="maxFileSize" label={t('max-file-size')}>
              <NumberInput min={1} max={50} step={1} precision={0} icon="disc-drive" endLabel="MB" />
            </FormField>
          </FieldRow>
          <FormField name="allowedFileTypes" label={t('allowed-file-types')}>
            <EnumSelect multiple enumeration={FileType} />
          </FormField>
        </>
      )}
    </>
  )
}
