/*
 * Shows the choice between generating a contract and uploading a signed one, and the file field
 * that goes with uploading. The section keeps no state of its own: the method comes from the form
 * around it, and a choice goes back through onChangeMethod.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { SingleFileInput } from '@/ui/files/SingleFileInput'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'

/**
 * These values are shared with the create form, which also derives its validation from them.
 */
export type ContractCreationMethod = 'GenerateContract' | 'UploadSignedContract'

interface ContractDocumentSectionProps {
  /**
   * Passed even when there is nothing to choose, since it decides by itself whether the file field
   * shows.
   */
  method: ContractCreationMethod
  /** Absent where contracts can only be uploaded. */
  onChangeMethod?: (method: ContractCreationMethod) => void
}

/** The contract itself: to be drawn up and signed here, or signed already. */
export function ContractDocumentSection({ method, onChangeMethod }: ContractDocumentSectionProps) {
  const t = useBundleTranslator('components.contracts.contract-form')
  // Without a handler the cards are left out, and with 'UploadSignedContract' only the PDF field
  // remains.
  return (
    <FormSection title={t('sections.document')} icon="file">
      {onChangeMethod && (
        <RadioCardSelect<ContractCreationMethod>
          value={method}
          onChange={onChangeMethod}
          options={[
            {
              value: 'GenerateContract',
              icon: 'file-signature',
              title: t('creation-method.generate.title'),
              body: t('creation-method.generate.body'),
            },
            {
              value: 'UploadSignedContract',
              icon: 'file-upload',
              title: t('creation-method.upload.title'),
              body: t('creation-method.upload.body'),
            },
          ]}
        />
      )}
      {method === 'UploadSignedContract' && (
        <FormField name="signed_file_id">
          <SingleFileInput allowedFileTypes={['PDF']} />
        </FormField>
      )}
    </FormSection>
  )
}
