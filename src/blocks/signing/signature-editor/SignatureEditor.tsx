/*
 * Lets someone draw, upload or type a signature, and either saves it or hands it to the caller.
 * Both routes end in `SignatureForm`, which prepares the starting data and validation and holds
 * the form state. The fields inside share that state by name: `graphic_type` decides which input
 * is shown, and the preview of a typed signature follows `text_image_base64`. These names must
 * therefore stay the same in the inputs, the form data and the preview.
 */
import { useMemo } from 'react'
import { useSaveResource } from '@/core/actions/useSaveResource'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { SignatureGraphicType, SignatureType } from '@/domain/enums/signatures'
import type { Signature } from '@/domain/records/contracts'
import { SingleFileInput } from '@/ui/files/SingleFileInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { EnumSegmentedControl } from '@/ui/inputs/choices/EnumSegmentedControl'
import { SignatureImage } from './SignatureImage'
import { SignaturePad } from './SignaturePad'
import { createSignatureSchema, type SignatureData, startSignature } from './signatureForm'
import { TextSignatureInput } from './TextSignatureInput'

interface SignatureFormProps {
  /** The one to change. */
  signature?: Signature | null
  /**
   * Signature when left out; it also sets the labels and the placeholder.
   */
  type?: SignatureType
  /**
   * Pass the same array on each render: it is a dependency of the starting data, so a list written
   * inline would make that anew every time.
   */
  onlyGraphicTypes?: readonly SignatureGraphicType[]
  onSubmit: (data: SignatureData) => unknown
}

/**
 * With `onSubmit` given, `onComplete` is not called, as only the saving variant receives it.
 */
interface SignatureEditorProps extends Omit<SignatureFormProps, 'onSubmit'> {
  /** Gets the record that was saved. */
  onComplete?: (signature: Signature) => void
  /** Takes the place of saving. */
  onSubmit?: SignatureFormProps['onSubmit']
}

/** Makes or changes someone's signature or initials. */
export const SignatureEditor = ({ onComplete, onSubmit, ...props }: SignatureEditorProps) =>
  onSubmit ? (
    <SignatureForm {...props} onSubmit={onSubmit} />
  ) : (
    <SavedSignatureForm {...props} onComplete={onComplete} />
  )

/**
 * A component of its own, because a hook can't be called conditionally: this way `useSaveResource`
 * runs only when the editor does the saving.
 */
function SavedSignatureForm({ onComplete, ...props }: Omit<SignatureEditorProps, 'onSubmit'>) {
  const save = useSaveResource<SignatureData>({
    resource: 'signatures',
    model: props.signature,
    sync: false,
    toastMessage: false,
    // Only the first record of the answer is passed on.
    onSuccess: ({ records: [saved] }) => onComplete?.(saved as Signature),
  })
  return <SignatureForm {...props} onSubmit={save} />
}

function SignatureForm({
  signature,
  type = 'Signature',
  onlyGraphicTypes = SignatureGraphicType.keys,
  onSubmit,
}: SignatureFormProps) {
  const { word } = useI18n()
  const { t } = useI18n('modules.signing.signature-editor')
  // Null and undefined both start from an empty signature. The fallback object is made inside the
  // memo, since a new one among the dependencies would undo it.
  const initialData = useMemo(
    () => startSignature(signature ?? {}, type, onlyGraphicTypes),
    [signature, type, onlyGraphicTypes],
  )
  // The message is part of the schema, so that is rebuilt when the translation function changes.
  const validation = useMemo(() => createSignatureSchema(word('required')), [word])
  const form = useForm<SignatureData>({ initialData, validation, onSubmit })
  return (
    <Form form={form}>
      <FormSection>
        <FormField name="graphic_type" label={t('graphic-type')} hideLabel>
          <EnumSegmentedControl enumeration={SignatureGraphicType} only={onlyGraphicTypes} fill />
        </FormField>
        <GraphicFields type={type} />
      </FormSection>
      <FormActions />
    </Form>
  )
}

/**
 * Reads the chosen type from the form, so it has to be rendered inside `Form`; choosing another
 * type swaps the input.
 */
function GraphicFields({ type }: { type: SignatureType }) {
  const { t } = useI18n('modules.signing.signature-editor')
  const getLabel = useEnumLabel(SignatureType)
  const [graphicType] = useFieldValue<SignatureGraphicType>('graphic_type')
  if (graphicType === 'Drawing') {
    return (
      <FormField name="image_base64" label={getLabel(type)} hideLabel>
        <SignaturePad name="image_base64" trimmedName="trimmed_image_base64" />
      </FormField>
    )
  }
  if (graphicType === 'Image') {
    return (
      <FormField name="file_id" label={getLabel(type)} hideLabel>
        <SingleFileInput allowedFileTypes={['Image']} />
      </FormField>
    )
  }
  // Text is the fallback: a `graphic_type` that is still empty ends up here too.
  return (
    <>
      <FormField name="text" label={getLabel(type)} hideLabel autoFocus>
        <TextSignatureInput
          name="text"
          base64Name="text_image_base64"
          placeholder={t(`text-placeholder.${type}`)}
        />
      </FormField>
      <TextPreview type={type} />
    </>
  )
}

/**
 * Shows the typed signature as an image, read from the field that `TextSignatureInput` gets as
 * `base64Name`.
 */
function TextPreview({ type }: { type: SignatureType }) {
  const { word } = useI18n()
  const [image] = useFieldValue<string | null | undefined>('text_image_base64')
  // Without an image, the label is left out along with it.
  if (!image) return null
  return (
    <FieldLayout label={word('preview')}>
      <SignatureImage
        signature={{ type, graphic_type: 'Text', text_image_base64: image }}
        style={{ height: 100 }}
      />
    </FieldLayout>
  )
}
