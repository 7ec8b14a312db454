import type { SigningField, SigningTemplateField } from './field'
import type { ContractParty } from './signingEnums'

/** An empty text counts too: only a field without a value is empty. */
export const isFilled = ({ value }: Pick<SigningField, 'value'>): boolean => typeof value === 'string'

/** Whether there is no signing without it. */
const isRequired = ({ is_required, type }: Pick<SigningField, 'is_required' | 'type'>): boolean =>
  Boolean(is_required) || type === 'Signature' || type === 'Initials'

/** Whether the party has a place for its signature: without one it would sign nothing. */
export const canSign = (
  party: ContractParty,
  fields: readonly Pick<SigningTemplateField, 'party' | 'type'>[] | null | undefined,
): boolean => fields?.some((field) => field.party === party && field.type === 'Signature') ?? false

/** From page to page, and on each from top to bottom and from left to right. */
export const sortFields = (fields: readonly SigningField[]): SigningField[] =>
  fields.toSorted((one, other) => one.page - other.page || one.y - other.y || one.x - other.x)

/** The first field that still holds the signing back. */
export const findNextField = (fields: readonly SigningField[]): SigningField | undefined =>
  fields.find((field) => isRequired(field) && !isFilled(field))
