import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { modelIcons } from '../../icons/modelIcons'

/** Who signs a contract; `hex` is the party's colour on paper. */
export const ContractParty = registerEnum('ContractParty', ['Tenant', 'Client', 'Worker'], {
  Tenant: { color: 'primary', icon: 'landmark', hex: 'rgb(244, 238, 220)' },
  Client: { color: 'secondary', icon: modelIcons.client.icon, hex: 'rgb(210, 239, 227)' },
  Worker: { color: 'tertiary', icon: modelIcons.worker.icon, hex: 'rgb(252, 222, 237)' },
})
export type ContractParty = KeyOf<typeof ContractParty>

/** What a party fills in. */
export const SigningTemplateFieldType = registerEnum(
  'SigningTemplateFieldType',
  ['Signature', 'Initials', 'CurrentDate', 'TextInput'],
  {
    Signature: { icon: 'signature' },
    Initials: { icon: 'font-case' },
    CurrentDate: { icon: 'calendar-day' },
    TextInput: { icon: 'input-text' },
  },
)
export type SigningTemplateFieldType = KeyOf<typeof SigningTemplateFieldType>
