import { z } from 'zod'
import type { ServerActionAnswer, ServerActionName, ServerActionRequest } from '@/core/actions/serverActions'
import type { JsonApiDocument } from '@/core/api/jsonApi'
import type { UserType } from '@/core/auth/user'
import type { PlatformRecord } from '@/core/store/record'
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

export interface Action<Body = never, Json = unknown> {
  /** Who may call it. */
  by: readonly UserType[]
  /** What takes time and writes nothing: the rest happens at once. */
  prepare?: (context: UserContext) => Promise<void>
  run: (body: Body, context: ActionContext) => Answer<Json> | undefined
}

type AnswerTo<Name extends ServerActionName> =
  ServerActionAnswer<Name> extends readonly PlatformRecord[]
    ? JsonApiDocument
    : ServerActionAnswer<Name> extends void
      ? unknown
      : ServerActionAnswer<Name>

/** The actions of one area, by name: each takes what the app sends, and gives what the app reads. */
export type ActionTable = {
  readonly [Name in ServerActionName]?: Action<ServerActionRequest<Name>, AnswerTo<Name>>
}

/**
 * A named action: what it takes from the body, and what it does. It runs as a whole: when it throws,
 * nothing is written. Without an answer of its own the client only learns that it is done.
 */
export const defineAction = <Input, Body, Json = unknown>(
  by: readonly UserType[],
  input: z.ZodType<Input, Body>,
  run: (input: Input, context: ActionContext) => Answer<Json> | undefined,
): Action<Body, Json> => ({ by, run: (body, context) => run(parseBody(input, body), context) })

/** The schema alone says what passes: forms may lack fields that it asks for, or hold files. */
export const fromAnyBody = <Schema extends z.ZodType>(schema: Schema) =>
  z.preprocess((body: unknown) => body, schema)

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
