/*
 * Registers the VAT rates and the types of rate agreement as enums, and ties an icon and a color
 * to each key for use in labels and choices.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { rateAgreementTypeKeys, vatRateKeys } from '@/domain/records/enumKeys'
import { modelIcons } from '@/ui/icons/modelIcons'

export const VatRate = registerEnum('VatRate', vatRateKeys, {
  High: { icon: 'arrow-circle-up', color: 'primary' },
  Low: { icon: 'arrow-circle-down', color: 'secondary' },
  None: { icon: '0', color: 'tertiary' },
  Exempt: { icon: 'ban', color: 'tertiary' },
})
/**
 * Bears the name of the constant, so that one import serves both as a value and as a type.
 */
export type VatRate = KeyOf<typeof VatRate>

/** What an agreed rate is read from. */
export const RateAgreementType = registerEnum('RateAgreementType', rateAgreementTypeKeys, {
  SalaryHouse: { icon: modelIcons.salaryHouse.icon, color: 'primary' },
  ShiftTypeSet: { icon: modelIcons.shiftType.icon, color: 'tertiary' },
  Fixed: { icon: 'circle-euro', color: 'secondary' },
  Empty: { icon: 'inbox', color: 'muted' },
  None: { icon: 'ban', color: 'muted' },
})
export type RateAgreementType = KeyOf<typeof RateAgreementType>
