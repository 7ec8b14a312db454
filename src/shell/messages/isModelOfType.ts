import type { PlatformRecord } from '@/core/store/record'
import type { ShiftAlertRecipient } from '@/domain/records/shifts'

/** The records that messages are about, of those that screens read. */
interface ModelTypes {
  ShiftAlertRecipient: ShiftAlertRecipient
}

/** Whether a record is of the kind with this server model name. */
export const isModelOfType = <Name extends keyof ModelTypes>(
  record: PlatformRecord | null | undefined,
  modelName: Name,
): record is ModelTypes[Name] => record?.$model === modelName
