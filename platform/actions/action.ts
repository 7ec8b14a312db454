import type { z } from 'zod'
import type { UserType } from '@/core/auth/user'
import type { Database } from '../database'
import type { Answer } from '../server/http/answers'
import { notFound, parseBody } from '../server/http/refusal'
import type { UserContext } from '../server/http/routing'
import type { Access } from '../server/records/access'
import type { TableName, TableRecords } from '../tables'

export interface ActionContext extends UserContext {
  database: Database
  access: Access
  /** "yyyy-MM-dd HH:mm:ss" */
  now: string
}

export interface Action {
  /** Who may call it. */
  by: readonly UserType[]
  run: (context: ActionContext) => Answer | undefined
}

/** The actions of one area, by name. */
export type ActionTable = Readonly<Record<string, Action>>

/**
 * A named action: what it takes from the body, and what it does. It runs as a whole: when it throws,
 * nothing is written. Without an answer of its own the client only learns that it is done.
 */
export const defineAction = <Input>(
  by: readonly UserType[],
  input: z.ZodType<Input>,
  run: (input: Input, context: ActionContext) => Answer | undefined,
): Action => ({ by, run: (context) => run(parseBody(input, context.body), context) })

/** The record that an action is about; unknown ones, and those that the user can't see, are refused. */
export function requireRecord<Name extends TableName>(
  { access, database }: ActionContext,
  table: Name,
  id: number,
): TableRecords[Name] {
  const record = database.find(table, id)
  if (!record || !access.canSee(table, record)) throw notFound()
  return record
}
