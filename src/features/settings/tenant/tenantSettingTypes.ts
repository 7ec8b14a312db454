/*
 * Registers the types of tenant settings as an enum, giving each the icon and colour it is shown
 * with. Salary and Ai borrow their icons from modelIcons, so a change to those models' icons shows
 * here too.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { tenantSettingTypeKeys } from '@/domain/records/enumKeys'
import { modelIcons } from '@/ui/icons/modelIcons'

/** What an agency sets for everyone; each type has one record. */
export const TenantSettingType = registerEnum('TenantSettingType', tenantSettingTypeKeys, {
  Email: { icon: 'envelope', color: 'primary' },
  Storage: { icon: 'hdd', color: 'secondary' },
  Invoices: { icon: 'file-invoice', color: 'tertiary' },
  PublicTheme: { icon: 'paint-brush', color: 'secondary' },
  Privacy: { icon: 'user-secret', color: 'secondary' },
  Theme: { icon: 'paint-brush', color: 'primary' },
  Salary: { icon: modelIcons.workerRateAgreement.icon, color: 'tertiary' },
  Security: { icon: 'shield', color: 'secondary' },
  Contract: { icon: 'handshake', color: 'tertiary' },
  SocialMedia: { icon: 'hashtag', color: 'secondary' },
  Communication: { icon: 'mail-bulk', color: 'primary' },
  Matching: { icon: 'heart', color: 'tertiary' },
  Ai: { icon: modelIcons.aiChat.icon, color: 'attention' },
})
/**
 * Derived from the constant above, so the type follows the registered keys and needs no upkeep of
 * its own.
 */
export type TenantSettingType = KeyOf<typeof TenantSettingType>
