import type { PlatformRecord } from '@/core/store/record'
import { readField } from '@/core/util/readField'
import { type TableName, type TableRecords, tableModels } from './tables'

/** One change of a record, as the rest of the platform hears of it. */
export interface DatabaseChange {
  table: TableName
  record: PlatformRecord
  /** The record as it was; absent for a new one. */
  before?: PlatformRecord
}

type NewRecord<Name extends TableName> = Omit<
  TableRecords[Name],
  'id' | '$model' | 'created_at' | 'updated_at' | 'deleted_at'
> &
  Partial<PlatformRecord>

function addToIndex(index: Map<unknown, Set<number>>, value: unknown, id: number): void {
  const ids = index.get(value)
  if (ids) ids.add(id)
  else index.set(value, new Set([id]))
}

/**
 * One tenant's records in memory. Records are replaced, never changed in place; a deleted one stays
 * behind with its `deleted_at`, so that an incremental sync can tell of it.
 */
export class Database {
  private readonly tables = new Map<TableName, Map<number, PlatformRecord>>()
  private readonly revisions = new WeakMap<PlatformRecord, number>()
  /** The ids of records by what a field holds, for each field by which records were asked for. */
  private readonly indexes = new Map<TableName, Map<string, Map<unknown, Set<number>>>>()
  private readonly lastIds = new Map<TableName, number>()
  private readonly listeners = new Set<(change: DatabaseChange) => void>()
  /** Rises with every write: the order in which clients must hear of changes. */
  revision = 0

  constructor(
    /** The platform's clock as "yyyy-MM-dd HH:mm:ss" in Europe/Amsterdam. */
    readonly now: () => string,
  ) {}

  /** The live records of a table, in the order in which they were inserted. */
  all<Name extends TableName>(name: Name): TableRecords[Name][] {
    return [...this.table(name).values()].filter((record) => !record.deleted_at)
  }

  /** The live records that have this value in a field. Others aren't gone through, however many there are. */
  allWith<Name extends TableName, Field extends keyof TableRecords[Name] & string>(
    name: Name,
    field: Field,
    value: TableRecords[Name][Field],
  ): TableRecords[Name][] {
    const ids = this.index(name, field).get(value) ?? []
    return [...ids].flatMap((id) => this.find(name, id) ?? [])
  }

  find<Name extends TableName>(
    name: Name,
    id: number | string | null | undefined,
  ): TableRecords[Name] | undefined {
    const record = this.table(name).get(Number(id))
    return record?.deleted_at ? undefined : record
  }

  insert<Name extends TableName>(name: Name, fields: NewRecord<Name>): TableRecords[Name] {
    const id = fields.id ?? (this.lastIds.get(name) ?? 0) + 1
    const now = this.now()
    const record = {
      created_at: now,
      updated_at: now,
      deleted_at: null,
      ...fields,
      id,
      $model: tableModels[name],
    } as unknown as TableRecords[Name]
    return this.store(name, record)
  }

  update<Name extends TableName>(
    name: Name,
    id: number,
    changes: Partial<TableRecords[Name]>,
  ): TableRecords[Name] {
    const before = this.find(name, id)
    if (!before) throw new Error(`${tableModels[name]} ${id} does not exist`)
    return this.store(name, { ...before, ...changes, id, updated_at: this.now() })
  }

  remove(name: TableName, id: number): void {
    const record = this.find(name, id)
    if (record) this.store(name, { ...record, deleted_at: this.now(), updated_at: this.now() })
  }

  /** The records, deleted ones included, that were written after a revision. */
  changedSince<Name extends TableName>(name: Name, revision: number): TableRecords[Name][] {
    return [...this.table(name).values()].filter((record) => (this.revisions.get(record) ?? 0) > revision)
  }

  /** Runs a write as a whole: when it throws, everything is as before and nobody is told. */
  transaction<Result>(write: () => Result): Result {
    const outer = this.collected
    const changes: DatabaseChange[] = []
    this.collected = changes
    try {
      const result = write()
      this.collected = outer
      for (const change of changes) this.announce(change)
      return result
    } catch (error) {
      this.collected = outer
      for (const change of changes.reverse()) this.undo(change)
      throw error
    }
  }

  /** Calls the listener after every write; returns the function that ends it. */
  onChange(listener: (change: DatabaseChange) => void): () => void {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  private collected: DatabaseChange[] | undefined

  private table<Name extends TableName>(name: Name): Map<number, TableRecords[Name]> {
    let table = this.tables.get(name)
    if (!table) {
      table = new Map()
      this.tables.set(name, table)
    }
    return table as Map<number, TableRecords[Name]>
  }

  private index(name: TableName, field: string): Map<unknown, Set<number>> {
    const indexes = this.indexes.get(name) ?? new Map<string, Map<unknown, Set<number>>>()
    this.indexes.set(name, indexes)
    let index = indexes.get(field)
    if (!index) {
      index = new Map()
      indexes.set(field, index)
      for (const record of this.table(name).values()) addToIndex(index, readField(record, field), record.id)
    }
    return index
  }

  private updateIndexes(name: TableName, before?: PlatformRecord, after?: PlatformRecord): void {
    for (const [field, index] of this.indexes.get(name) ?? []) {
      const [from, to] = [readField(before, field), readField(after, field)]
      if (before && after && from === to) continue
      if (before) index.get(from)?.delete(before.id)
      if (after) addToIndex(index, to, after.id)
    }
  }

  private store<Name extends TableName>(name: Name, record: TableRecords[Name]): TableRecords[Name] {
    const table = this.table(name)
    const before = table.get(record.id)
    table.set(record.id, record)
    this.updateIndexes(name, before, record)
    this.revisions.set(record, ++this.revision)
    this.lastIds.set(name, Math.max(this.lastIds.get(name) ?? 0, record.id))
    this.announce({ table: name, record, before })
    return record
  }

  private undo({ table, record, before }: DatabaseChange): void {
    const records: Map<number, PlatformRecord> = this.table(table)
    if (before) records.set(before.id, before)
    else records.delete(record.id)
    this.updateIndexes(table, record, before)
  }

  private announce(change: DatabaseChange): void {
    if (this.collected) this.collected.push(change)
    else for (const listener of this.listeners) listener(change)
  }
}
