import { type ZodTypeAny, z } from 'zod/v3'
import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'
import { modelIcons } from '../../icons/modelIcons'

/** Who signs a contract; `hex` is the party's colour on paper. */
export const ContractParty = registerEnum('ContractParty', ['Tenant', 'Client', 'Worker'], {
  Tenant: { color: 'primary', icon: 'landmark', hex: 'rgb(244, 238, 220)' },
  Client: { color: 'secondary', icon: modelIcons.client.icon, hex: 'rgb(210, 239, 227)' },
  Worker: { color: 'tertiary', icon: modelIcons.worker.icon, hex: 'rgb(252, 222, 237)' },
})
export type ContractParty = KeyOf<typeof ContractParty>

/** In PDF points. */
export interface FieldSize {
  width: number
  height: number
}

interface FieldTypeMeta extends EnumMeta {
  /** How many a template needs for each party. */
  minInstances?: number
  maxInstances?: number
  defaultSize: FieldSize
  minSize?: FieldSize
  maxSize?: FieldSize
  /** What the settings of a placed field must meet. */
  validation?: ZodTypeAny
  /** Absent means all. */
  allowedParties?: readonly ContractParty[]
}

const fieldTypeKeys = ['Signature', 'Initials', 'CurrentDate', 'TextInput'] as const

const fieldTypes: Record<(typeof fieldTypeKeys)[number], FieldTypeMeta> = {
  Signature: {
    icon: 'signature',
    minInstances: 1,
    defaultSize: { width: 160, height: 60 },
    minSize: { width: 114, height: 38 },
    maxSize: { width: 320, height: 120 },
  },
  Initials: {
    icon: 'font-case',
    defaultSize: { width: 36, height: 36 },
    minSize: { width: 36, height: 36 },
    maxSize: { width: 100, height: 100 },
  },
  CurrentDate: { icon: 'calendar-day', defaultSize: { width: 120, height: 22 } },
  TextInput: {
    icon: 'input-text',
    defaultSize: { width: 200, height: 22 },
    validation: z.object({
      label: z.string().min(5).max(255),
      hint: z.string().max(255).nullish(),
    }),
    allowedParties: ['Client', 'Worker'],
  },
}

/** What a party fills in. Its components stand in the tables of `blocks/signing`. */
export const SigningTemplateFieldType = registerEnum('SigningTemplateFieldType', fieldTypeKeys, fieldTypes)
export type SigningTemplateFieldType = KeyOf<typeof SigningTemplateFieldType>
