import type { Atom, PrimitiveAtom } from 'jotai'
import { createContext, useContext } from 'react'
import type { ModelRecord } from '@/core/api/jsonApi'
import type { SigningField } from './field'
import type { SigningTemplateFieldType } from './signingEnums'

/** The height of a contract's page, A4, in PDF points. */
export const signingPageHeight = 842

/** The signer's own signature or initials. */
interface StoredSignature {
  model: ModelRecord
  /** A data URL. */
  base64: string
}

export interface Signing {
  atoms: {
    /** In the order in which they are filled in. */
    fields: PrimitiveAtom<readonly SigningField[]>
    signature: Atom<StoredSignature | null>
    initials: Atom<StoredSignature | null>
    /** The key of the field that takes the focus as soon as its page is drawn. */
    awaitedField: PrimitiveAtom<string | null>
  }
  selectors: {
    /** The first field that still has to be filled in. */
    nextField: Atom<SigningField | undefined>
    pageFields: (pageIndex: number) => Atom<readonly SigningField[]>
  }
  /** The types of which the signer has filled in a field since the page opened. */
  enteredValuesForFieldTypes: readonly SigningTemplateFieldType[]
  /** Brings the signer to a field, with the focus. */
  goToField: (field: SigningField) => void
  setFieldValue: (field: SigningField, value?: string) => Promise<void>
  unsetFieldValue: (field: SigningField) => Promise<void>
  /** Makes sure that the contract is signed with what shows, also after writes that got no answer. */
  settleFields: () => Promise<void>
  /** Gives the new image, and puts it in every field of that type but the one of the given key. */
  storeSignature: (data: object, type: 'Signature' | 'Initials', exceptFieldKey: string) => Promise<string>
}

export const SigningContext = createContext<Signing | null>(null)

/** The contract that is being signed. */
export function useSigning(): Signing {
  const signing = useContext(SigningContext)
  if (!signing) throw new Error('You can only use "useSigning" within a SigningContext')
  return signing
}
