/*
 * Gives icons and colours to message categories and to the lines of an action log. A category that
 * arrives as unknown data passes through toMessageCategory, which looks it up in the registered
 * keys and so returns a typed key without a cast. Null, a number or an unfamiliar text ends as
 * "Default".
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { actionLogOutputLineTypeKeys, messageCategoryKeys } from '@/domain/records/enumKeys'
import { modelIcons } from '@/ui/icons/modelIcons'

/**
 * Default must stay among these keys, since toMessageCategory falls back on it.
 */
export const MessageCategory = registerEnum('MessageCategory', messageCategoryKeys, {
  Default: { icon: 'bell', color: 'primary' },
  ShiftAlert: { icon: modelIcons.shiftAlert.icon, color: 'attention' },
  Availability: { icon: modelIcons.availability.icon, color: 'attention' },
  Confirmation: { icon: 'handshake', color: 'success' },
  Invoice: { icon: modelIcons.invoice.icon, color: 'primary' },
  Worker: { icon: modelIcons.worker.icon, color: 'secondary' },
  Signup: { icon: 'user-plus', color: 'primary' },
})
export type MessageCategory = KeyOf<typeof MessageCategory>

/** The category that a message shows as; one that this app doesn't know is an ordinary message. */
export const toMessageCategory = (category: unknown): MessageCategory =>
  MessageCategory.keys.find((key) => key === category) ?? 'Default'

/**
 * Error and Warning share the danger colour and differ by icon alone.
 */
export const ActionLogOutputLineType = registerEnum('ActionLogOutputLineType', actionLogOutputLineTypeKeys, {
  Info: { icon: 'info-circle', color: 'primary' },
  Error: { icon: 'exclamation-triangle', color: 'danger' },
  Warning: { icon: 'exclamation-square', color: 'danger' },
})
export type ActionLogOutputLineType = KeyOf<typeof ActionLogOutputLineType>
