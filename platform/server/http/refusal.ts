import type { z } from 'zod'

interface ErrorBody {
  message: string
  error?: { type: string; meta?: unknown; [context: string]: unknown }
  /** Texts by dotted path of the field in the sent body. */
  errors?: Record<string, string[]>
}

/** Thrown by whatever handles a request to refuse it; nothing that it wrote is kept. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: ErrorBody,
  ) {
    super(body.message)
  }
}

export const refuse = (status: number, message: string, type?: string, meta?: unknown): Refusal =>
  new Refusal(status, { message, ...(type && { error: { type, ...(meta !== undefined && { meta }) } }) })

export const notFound = (message = 'Dit bestaat niet (meer).'): Refusal => refuse(404, message)

export const forbidden = (message = 'Je hebt hier geen rechten voor.'): Refusal => refuse(403, message)

/** The client acts on these types: it asks for a new sign-in, a code or an unlock. */
export const authenticationRefusal = (
  type: 'MissingTokenInRequest' | 'InvalidToken' | 'TokenRequiresVerification' | 'TokenIsLocked',
): Refusal => refuse(401, 'Je bent niet (meer) ingelogd.', `Authentication:${type}`)

/** Refuses a form; the texts land on its fields. */
export const invalidFields = (errors: Record<string, string>): Refusal =>
  new Refusal(422, {
    message: 'Niet alles is goed ingevuld.',
    errors: Object.fromEntries(Object.entries(errors).map(([path, text]) => [path, [text]])),
  })

/** Reads what was sent by a schema; what doesn't fit is refused, by field. */
export function parseBody<Output>(schema: z.ZodType<Output>, body: unknown): Output {
  const result = schema.safeParse(body)
  if (result.success) return result.data
  throw invalidFields(
    Object.fromEntries(result.error.issues.map(({ path, message }) => [path.join('.'), message])),
  )
}
