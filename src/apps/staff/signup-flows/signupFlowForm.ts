import { pick } from 'es-toolkit'
import { z } from 'zod/v3'
import type { AttributeConfiguration } from '@/domain/records/attributes'
import type { ContractType } from '@/domain/records/contracts'
import type { DocumentType } from '@/domain/records/documents'
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import type { SignupFlow } from '@/domain/records/settings'

export const signupFlowSchema = z.object({
  title: z.string().min(5),
  user_type: z.string().min(1),
  slug: z
    .string()
    .min(4)
    .regex(/^[a-z0-9-]+$/),
})

const newSecurity = {
  new_client_contact_can_create_shifts: false,
  new_client_location_roles: ['PrimaryContact', 'Edit'],
} satisfies Partial<SignupFlow['security_settings']>

const newFlow: Partial<SignupFlow> = {
  is_enabled: true,
  security_settings: {
    ...newSecurity,
    new_client_contact_is_contract_signer: true,
    new_client_contact_flags: {},
  },
  document_types: {},
  model_attributes: {},
}

/** The platform sends an empty list for an object without fields. */
export function buildSignupFlow(flow: SignupFlow | undefined): Partial<SignupFlow> {
  if (!flow) return newFlow
  const security = flow.security_settings
  return {
    ...pick(flow, ['id', 'contract_type_id', 'is_enabled', 'slug', 'title', 'user_type']),
    display_options: { ...flow.display_options },
    document_types: { ...flow.document_types },
    model_attributes: { ...flow.model_attributes },
    security_settings: {
      ...newSecurity,
      ...security,
      new_client_contact_is_contract_signer: security?.new_client_contact_is_contract_signer ?? false,
      new_client_contact_flags: { ...security?.new_client_contact_flags },
    },
  }
}

type Roles = readonly ClientContactLocationRole[]

/** A primary contact always edits too: choosing the one adds the other, and without it they can't be one. */
export function keepPrimaryContactEditing(chosen: Roles, before: Roles): Roles {
  if (!chosen.includes('PrimaryContact') || chosen.includes('Edit')) return chosen
  return before.includes('Edit') ? chosen.filter((role) => role !== 'PrimaryContact') : [...chosen, 'Edit']
}

/** Documents of another kind of user, asked before the flow was for this one, would be a step without questions. */
export const withoutOthersDocuments = (flow: SignupFlow): SignupFlow => ({
  ...flow,
  document_types: pick(
    // a form without any leaves it out
    { ...flow.document_types },
    flow.user_type === 'Worker' ? ['Worker'] : ['Client', 'Location'],
  ),
})

type FlowUserType = SignupFlow['user_type'] | null | undefined

const modelsOf = (userType: FlowUserType) => {
  if (userType === 'Worker') return ['Worker'] as const
  return userType === 'Client' ? (['ClientContact', 'Client', 'Location'] as const) : []
}

export type FlowModel = ReturnType<typeof modelsOf>[number]

/** The models of the flow that the agency has fields of its own for. */
export const listAttributeModels = (
  userType: FlowUserType,
  configurations: readonly AttributeConfiguration[],
): FlowModel[] =>
  modelsOf(userType).filter((name) =>
    configurations.some(({ model, model_attributes }) => model === name && model_attributes?.length),
  )

/** Those that there are kinds of documents for. */
export const listDocumentModels = (
  userType: FlowUserType,
  types: readonly DocumentType[],
): Exclude<FlowModel, 'ClientContact'>[] =>
  modelsOf(userType)
    .filter((name) => name !== 'ClientContact')
    .filter((name) => types.some(({ model_type }) => model_type === name))

/** A signup ends with a contract between the agency and the one who signs up. */
export const suitsSignup = ({ parties }: Pick<ContractType, 'parties'>, userType: FlowUserType): boolean =>
  Boolean(userType) &&
  (['Worker', 'Client'] as const).every((party) => parties.includes(party) === (party === userType))
