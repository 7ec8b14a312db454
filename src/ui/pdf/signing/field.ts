import type { ContractParty, SigningTemplateFieldType } from './signingEnums'

/** A field on a page of a contract's template, in PDF points from the page's top left corner. */
export interface SigningTemplateField {
  /** A UUID. */
  key: string
  /** The first page is 0. */
  page: number
  type: SigningTemplateFieldType
  party: ContractParty
  x: number
  y: number
  /** Absent means the usual size of the type, as for the height. */
  width?: number | null
  height?: number | null
  /** Of text inputs, as are the next two. */
  label?: string | null
  hint?: string | null
  is_required?: boolean | null
}

export interface SigningField extends SigningTemplateField {
  /** An image data URL, a date or a text; absent while the field is empty. */
  value?: string | null
}
