import { z } from 'zod/v3'
import { SignatureGraphicType, SignatureType } from '@/domain/enums/signatures'
import type { Signature } from '@/domain/records/contracts'

export type SignatureData = Omit<Partial<Signature>, 'file'>

export const startSignature = (
  { file: _, ...signature }: Partial<Signature>,
  type: SignatureType,
  graphicTypes: readonly SignatureGraphicType[],
): SignatureData => {
  const data: SignatureData = {
    type,
    graphic_type: 'Drawing',
    image_base64: null,
    file_id: null,
    ...signature,
  }
  // a stored one may have been made in a way that isn't offered here
  const isOffered = data.graphic_type && graphicTypes.includes(data.graphic_type)
  return isOffered ? data : { ...data, graphic_type: graphicTypes[0] }
}

/** Which field holds what each kind of signature needs, and when that is there. */
const needs: Record<
  SignatureGraphicType,
  [field: keyof SignatureData, isMet: (data: SignatureData) => boolean]
> = {
  Drawing: ['image_base64', ({ image_base64 }) => Boolean(image_base64)],
  Image: ['file_id', ({ file_id }) => Boolean(file_id)],
  // spaces alone would leave no mark
  Text: ['text', ({ text }) => (text?.trim().length ?? 0) >= 2],
}

export const createSignatureSchema = (required: string) =>
  z
    .object({
      type: SignatureType.schema,
      graphic_type: SignatureGraphicType.schema,
      text: z.string().nullish(),
      image_base64: z.string().nullish(),
      file_id: z.number().nullish(),
    })
    .superRefine((data, context) => {
      const [field, isMet] = needs[data.graphic_type]
      if (!isMet(data)) context.addIssue({ code: 'custom', path: [field], message: required })
    })
