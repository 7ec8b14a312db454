/*
 * Registers what is signed, a full signature or initials, and in what form it was made. The two
 * are independent choices, and neither has colours.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { signatureGraphicTypeKeys, signatureTypeKeys } from '@/domain/records/enumKeys'

export const SignatureType = registerEnum('SignatureType', signatureTypeKeys, {
  Signature: { icon: 'signature' },
  Initials: { icon: 'font-case' },
})
export type SignatureType = KeyOf<typeof SignatureType>

/** How a signature was made. */
export const SignatureGraphicType = registerEnum('SignatureGraphicType', signatureGraphicTypeKeys, {
  Drawing: { icon: 'pencil-mechanical' },
  Image: { icon: 'image' },
  Text: { icon: 'font' },
})
/**
 * Describes the form alone; whether it is a signature or initials is told by SignatureType.
 */
export type SignatureGraphicType = KeyOf<typeof SignatureGraphicType>
