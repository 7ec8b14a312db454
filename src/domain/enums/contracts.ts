/*
 * Gives icons to the states of contract signing and to the ways in which the dates of a new
 * contract are proposed; the signing status has colours as well. The status and the version type
 * describe signing separately, with partly the same keys. The two date enums run parallel: a
 * shift, the placement, and a third choice that differs, Today for the start and DefaultDuration
 * for the end.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import {
  contractSigningStatusKeys,
  contractTypeDefaultValidFromDateTypeKeys,
  contractTypeDefaultValidThroughDateTypeKeys,
  contractVersionTypeKeys,
} from '@/domain/records/enumKeys'
import { modelIcons } from '@/ui/icons/modelIcons'

/**
 * Expired, Cancelled and Failed share the danger colour, so the icon is what tells them apart.
 */
export const ContractSigningStatus = registerEnum('ContractSigningStatus', contractSigningStatusKeys, {
  Pending: { icon: 'hourglass-start', color: 'muted' },
  Unsigned: { icon: 'inbox', color: 'info' },
  PartiallySigned: { icon: 'pen', color: 'warning' },
  FullySigned: { icon: 'signature', color: 'success' },
  Expired: { icon: 'calendar-times', color: 'danger' },
  Cancelled: { icon: 'ban', color: 'danger' },
  Failed: { icon: 'exclamation-triangle', color: 'danger' },
})
export type ContractSigningStatus = KeyOf<typeof ContractSigningStatus>

/** How far a file of a contract was signed. */
export const ContractVersionType = registerEnum('ContractVersionType', contractVersionTypeKeys, {
  FullySigned: { icon: 'file-certificate' },
  PartiallySigned: { icon: 'file-signature' },
  Unsigned: { icon: 'file-import' },
})
/**
 * These three keys are also signing statuses, so the compiler accepts a version type where a
 * ContractSigningStatus is asked for. Take care not to swap them.
 */
export type ContractVersionType = KeyOf<typeof ContractVersionType>

/** How the first day of a new contract is proposed. */
export const ContractTypeDefaultValidFromDateType = registerEnum(
  'ContractTypeDefaultValidFromDateType',
  contractTypeDefaultValidFromDateTypeKeys,
  {
    FirstShift: { icon: 'calendar-day' },
    PlacementValidFromDate: { icon: modelIcons.placement.icon },
    Today: { icon: 'bullseye-pointer' },
  },
)

/** How its last day is. */
export const ContractTypeDefaultValidThroughDateType = registerEnum(
  'ContractTypeDefaultValidThroughDateType',
  contractTypeDefaultValidThroughDateTypeKeys,
  {
    LastShift: { icon: 'calendar-day' },
    PlacementValidThroughDate: { icon: modelIcons.placement.icon },
    DefaultDuration: { icon: 'arrows-h' },
  },
)
