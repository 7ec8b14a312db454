/*
 * Opens the signature editor on the stored signature or initials and passes the resulting image on
 * as the field's value.
 */
import { useAtomValue } from 'jotai'
import { SignatureEditor } from '@/blocks/signing/signature-editor/SignatureEditor'
import type { SignatureData } from '@/blocks/signing/signature-editor/signatureForm'
import type { SignatureGraphicType } from '@/domain/enums/signatures'
import type { Signature } from '@/domain/records/contracts'
import { useSigning } from '@/ui/pdf/signing/context'
import type { FieldFormProps } from './fieldForm'

/** An uploaded image would need a login. */
const graphicTypes: readonly SignatureGraphicType[] = ['Drawing', 'Text']

/** Asks for a signature or initials, starting from those of last time. */
export function SignatureFieldForm({ field, onSubmit }: FieldFormProps) {
  const { atoms, storeSignature } = useSigning()
  // Whatever isn't Initials is treated as a Signature.
  const type = field.type === 'Initials' ? 'Initials' : 'Signature'
  const stored = useAtomValue(type === 'Initials' ? atoms.initials : atoms.signature)

  // Storing comes first and replaces the image in the other filled fields of this type. This field
  // is left out by its key, because onSubmit receives the image for it. If storing fails, onSubmit
  // isn't called.
  const handleSubmit = async (data: SignatureData) => onSubmit(await storeSignature(data, type, field.key))

  return (
    <SignatureEditor
      type={type}
      signature={stored?.model as Signature | undefined}
      onlyGraphicTypes={graphicTypes}
      onSubmit={handleSubmit}
    />
  )
}
