/*
 * Renders the inputs that a document type calls for: its own attributes, files, validity dates
 * and, for staff, the verification. The settings of the type switch the parts on and off. Field
 * names are relative, such as `file_ids`, so a named section around them can place them deeper in
 * a form.
 */
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import { isDocumentExpired } from '@/domain/documents/rules'
import type { DocumentType } from '@/domain/records/documents'
import { DateInput } from '@/ui/dates/DateInput'
import { FileInput } from '@/ui/files/FileInput'
import { FormField } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'

/** What a form asks for a document of a type; `getDocumentSchema` has the rules. */
export function DocumentFields({ documentType }: { documentType: DocumentType }) {
  const t = useBundleTranslator('components.documents.fields')
  const isStaff = isStaffUser(useAuthContext()?.user)
  const { model_attributes, settings } = documentType
  const { hasValidFrom, hasValidUntil } = settings
  // The maximum number of files has three cases: unset gives 1, 0 gives Infinity, and 5 stays 5.
  // The attributes use a ternary because `&&` on an empty list would print its length, 0.
  return (
    <>
      {model_attributes?.length ? (
        <AttributeSection sub padding={0} name="custom_attributes" attributes={model_attributes} />
      ) : null}
      {!settings.noFiles && (
        <FormField name="file_ids">
          <FileInput
            allowedFileTypes={settings.allowedFileTypes ?? undefined}
            maxFileSize={settings.maxFileSize ?? undefined}
            minNumberOfFiles={settings.minNumberOfFiles ?? undefined}
            // no maximum is said with 0
            maxNumberOfFiles={settings.maxNumberOfFiles === 0 ? Infinity : (settings.maxNumberOfFiles ?? 1)}
          />
        </FormField>
      )}
      {(hasValidFrom || hasValidUntil) && (
        <FieldRow>
          {hasValidFrom && (
            <FormField name="valid_from">
              <DateInput />
            </FormField>
          )}
          {hasValidUntil && <ValidUntilField />}
        </FieldRow>
      )}
      {isStaff && settings.requiresStaffVerification && (
        <FormField name="is_verified" label={t('is_verified')} hideLabel>
          <Toggle label={t('is_verified')} labelIcon="file-check" labelIconColor="success" />
        </FormField>
      )}
    </>
  )
}

/**
 * A component of its own, because hooks can't be called conditionally: `valid_until` is read only
 * for types that have an end date.
 */
function ValidUntilField() {
  const t = useBundleTranslator('components.documents.fields')
  // Reads the value in the form, not a saved one, so the note follows the date as it is changed.
  const [valid_until] = useFieldValue<string | undefined>('valid_until')
  return (
    <FormField name="valid_until" info={isDocumentExpired({ valid_until }) ? t('expired') : undefined}>
      <DateInput />
    </FormField>
  )
}
