/** What every record of the platform carries. Records are plain data and are never changed in place. */
export interface PlatformRecord {
  id: number
  /** The server's model name, such as "ShiftAlertRecipient". */
  $model?: string
  created_at?: string | null
  updated_at?: string | null
  deleted_at?: string | null
}

/** The records of each resource as the platform sends them. */
export type ResourceRecords = { readonly [resource: string]: readonly PlatformRecord[] }

/** Records, or what reads them when they are first needed. */
export type RecordSource = readonly PlatformRecord[] | (() => readonly PlatformRecord[])

export const readRecords = (source: RecordSource): readonly PlatformRecord[] =>
  typeof source === 'function' ? source() : source

/**
 * The record type of each synchronised resource, by resource name.
 * The domain declares its records here, so that the store is typed without knowing them.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface SyncedRecords {}

export type SyncedResourceName = keyof SyncedRecords & string
