/*
 * Watches an agency's database and turns its changes into history records and realtime events.
 * During write the changes are gathered in the shared variable collected, and are published
 * together once the write has succeeded; a change made outside write is published at once, without
 * author or action. Publishing writes the history first, then tells apps that something has
 * changed, then sends pages the new values of followed records. The history tables are ignored by
 * the listener, or each history record would give rise to another.
 */
import { isEqual } from 'es-toolkit'
import { type User, userTypeKeys } from '@/core/auth/user'
import { readField } from '@/core/util/readField'
import type { Agency } from '../../agency'
import type { DatabaseChange } from '../../database'
import { modelClassOf, syncedTables, type TableName, tableModels } from '../../tables'
import { isTableFor } from '../records/access'
import { updateRelationships } from '../relationships'
import type { Realtime } from './channels'

/** The action that a write belongs to, for its log. */
export interface LoggedAction {
  name: string
  body: unknown
}

/** Keeps the history of an agency's records, and tells apps and pages of what changed. */
export interface Journal {
  /** Runs a user's write as a whole, and gives back its result. */
  write: <Result>(author: User | undefined, write: () => Result, action?: LoggedAction) => Result
}

type FieldChanges = Record<string, [before: unknown, after: unknown]>

const bookkeeping = ['id', '$model', 'created_at', 'updated_at', 'deleted_at']
/**
 * A change to a user that touches nothing but these fields is told to that user alone and leaves
 * no history.
 */
const fieldsOfOneUser = ['ui_flags', 'fcm_tokens', 'last_login_at', 'pin_code_set_at']

/** Pages show these while they are being made or paid, and follow each single record. */
const followedTables: readonly TableName[] = ['invoices', 'invoiceBatches', 'payouts', 'workerInvoices']

const tablesWithoutHistory: readonly TableName[] = [
  ...(['actionLogs', 'aiChatMessages', 'aiChats', 'contractInvitations'] as const),
  ...([
    'files',
    'messages',
    'modelChanges',
    'notes',
    'relationships',
    'signatures',
    'tenantSettings',
    'views',
  ] as const),
]

/**
 * Gives each changed field with its old and new value, as in { status: ['Created', 'Queued'] }.
 * Missing and null count as the same, so a new record lists just the fields that hold something,
 * each with null as its old value.
 */
function compareFields({ before, record }: DatabaseChange): FieldChanges {
  const names = new Set([...Object.keys(before ?? {}), ...Object.keys(record)])
  const changes: FieldChanges = {}
  for (const name of names) {
    const values: [unknown, unknown] = [readField(before, name) ?? null, readField(record, name) ?? null]
    if (!bookkeeping.includes(name) && !isEqual(...values)) changes[name] = values
  }
  return changes
}

/** The user whom alone a change concerns. */
function onlyUserOf(change: DatabaseChange): number | undefined {
  const { before, record, table } = change
  const owner = Number(readField(record, table === 'messages' ? 'user_id' : 'created_by_user_id'))
  if (table === 'messages' || table === 'aiChats') return owner
  if (table === 'views') {
    // A view has to be private both before and after. One that has just been shared or withdrawn
    // concerns the others too, whose apps must pick up the difference.
    return readField(record, 'is_private') && readField(before ?? record, 'is_private') ? owner : undefined
  }
  // New and deleted users concern everyone, as does a change that includes a field such as a name.
  const isPersonal =
    table === 'users' &&
    before &&
    !record.deleted_at &&
    Object.keys(compareFields(change)).every((name) => fieldsOfOneUser.includes(name))
  return isPersonal ? record.id : undefined
}

/** Passwords and the like never get into a log. */
const withoutSecrets = (body: unknown): string =>
  JSON.stringify(body ?? {}, (name, value) =>
    /password|pin_code|secret|token|_key$/i.test(name)
      ? '***'
      : value instanceof Uint8Array
        ? value.length
        : value,
  )

/**
 * The name "set_ui_flag" becomes "App\Actions\SetUiFlag".
 */
const actionClassOf = (name: string): string =>
  `App\\Actions\\${name.replace(/(?:^|_)([a-z])/g, (_, letter: string) => letter.toUpperCase())}`

export function createJournal({ database, tenant }: Agency, realtime: Realtime): Journal {
  function writeHistory(changes: DatabaseChange[], author: User | undefined, action?: LoggedAction): void {
    const kept = changes.filter(
      (change) => !tablesWithoutHistory.includes(change.table) && onlyUserOf(change) === undefined,
    )
    // Comes before the log is made, so an action that changed nothing worth keeping leaves no
    // action log either.
    if (!kept.length) return
    const now = database.now()
    const log =
      action &&
      database.insert('actionLogs', {
        action_class: actionClassOf(action.name),
        started_by_user_id: author?.id,
        started_at: now,
        completed_at: now,
        output: [],
        communicable_events_fired: [],
        payload: withoutSecrets(action.body),
      })
    // Goes through all changes instead of the kept ones, because messages are never among those.
    // The update reports a change of its own, which stops at the check above, as messages have no
    // history.
    for (const { before, record, table } of log ? changes : []) {
      if (table === 'messages' && !before) database.update(table, record.id, { action_log_id: log?.id })
    }
    for (const change of kept) {
      const { before, record, table } = change
      // A deletion is a record with deleted_at set, which has an earlier version as well, so it
      // must be tested before "Update".
      database.insert('modelChanges', {
        method: record.deleted_at ? 'Delete' : before ? 'Update' : 'Create',
        changes: record.deleted_at ? null : compareFields(change),
        changed_at: now,
        model_type: modelClassOf(table),
        model_id: record.id,
        by_user_id: author?.id,
        action_log_id: log?.id,
      })
    }
  }

  function tellApps(changes: DatabaseChange[], author: User | undefined): void {
    // A set, so that a write touching many records sends one event per channel. The event doesn't
    // say what changed.
    const channels = new Set<string>()
    for (const change of changes.filter(({ table }) => syncedTables.includes(table))) {
      const onlyUser = onlyUserOf(change)
      // A change to a user reaches that user's own channel even when it also goes to whole user
      // types.
      if (onlyUser !== undefined || change.table === 'users') {
        channels.add(`user.${onlyUser ?? change.record.id}`)
      }
      if (onlyUser !== undefined) continue
      for (const type of userTypeKeys) {
        if (isTableFor(type, change.table)) channels.add(type.toLowerCase())
      }
    }
    for (const channel of channels) {
      realtime.send(`private-app-data.${tenant.id}.${channel}`, 'SyncableModelChanged', {
        triggeredByUserId: author?.id ?? null,
      })
    }
  }

  function tellPages(changes: DatabaseChange[]): void {
    for (const change of changes) {
      const { before, record, table } = change
      // New records are passed over: pages follow records that exist already.
      if (!before || !followedTables.includes(table)) continue
      const fields = Object.entries(compareFields(change)).map(([name, [, after]]) => [name, after])
      const payload = { changes: Object.fromEntries(fields) }
      const channel = `private-models.${tenant.id}.${tableModels[table]}`
      const about = { table, record }
      // Sent twice: for payout 1 of tenant 12 to private-models.12.Payout, where model_id tells
      // which record it is, and to private-models.12.Payout.1, where the name already does.
      realtime.send(channel, 'BroadcastableModelUpdated', { ...payload, model_id: record.id }, about)
      realtime.send(`${channel}.${record.id}`, 'BroadcastableModelUpdated', payload, about)
    }
  }

  let collected: DatabaseChange[] | undefined

  function publish(changes: DatabaseChange[], author?: User, action?: LoggedAction): void {
    writeHistory(changes, author, action)
    tellApps(changes, author)
    tellPages(changes)
  }

  database.onChange((change) => {
    if (change.table === 'modelChanges' || change.table === 'actionLogs') return
    if (collected) collected.push(change)
    else publish([change])
  })

  return {
    write: (author, write, action) => {
      const changes: DatabaseChange[] = []
      collected = changes
      let result: ReturnType<typeof write>
      try {
        result = database.transaction(write)
        // Works on a copy, because collected still points at changes: what this step writes is
        // added to the list while it runs, and is published along with the rest.
        updateRelationships(database, [...changes])
      } finally {
        // Also reset when the write throws; otherwise later changes would be gathered in a list
        // that nobody publishes. The error then skips publish, so a failed write is not announced.
        collected = undefined
      }
      publish(changes, author, action)
      return result
    },
  }
}
