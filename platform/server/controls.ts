/*
 * Lets tests steer the platform by posting to a named control. A control that takes input reads it
 * with its own schema, then changes the platform's switches or tokens or sends an event. The route
 * at the end finds the control and turns what it returns into an answer.
 */
import { z } from 'zod'
import { findUserByEmail } from './accounts/users'
import { done, json } from './http/answers'
import { notFound, parseBody } from './http/refusal'
import { type RequestContext, type Route, rootRoute } from './http/routing'
import type { PlatformSwitches } from './platform'

type Control = (context: RequestContext) => unknown

/**
 * Makes a control from a schema. Zod drops keys the schema doesn't name, so a body can set no
 * other switch than the one meant.
 */
const setSwitches =
  (schema: z.ZodType<Partial<PlatformSwitches>>): Control =>
  ({ body, platform }) => {
    Object.assign(platform.switches, parseBody(schema, body))
  }

const failure = z.object({ status: z.number(), body: z.unknown().optional(), path: z.string().optional() })
const tokenChange = z.object({ email: z.string(), change: z.enum(['lock', 'expire']) })

/** What tests make the platform do, by the last part of the address. */
const controls: Record<string, Control> = {
  version: setSwitches(z.object({ version: z.number() })),
  maintenance: setSwitches(z.object({ isInMaintenance: z.boolean() })),
  delay: setSwitches(z.object({ delay: z.number() })),
  auto_lock: setSwitches(z.object({ autoLockAfter: z.number() })),
  // Adds to a list, so several calls line up several failures.
  fail_next: ({ body, platform }) => {
    platform.switches.failures.push(parseBody(failure, body))
  },
  token: ({ body, platform }) => {
    const { change, email } = parseBody(tokenChange, body)
    // User ids belong to an agency, so the address is looked up in the agency of each token. An
    // address nobody has matches no token and still counts as success. Deleting while looping is
    // fine, as a Map's iterator copes with removed entries.
    for (const token of platform.tokens.values()) {
      if (findUserByEmail(token.agency, email)?.id !== token.userId) continue
      if (change === 'lock') token.state = 'Locked'
      else platform.tokens.delete(token.text)
    }
  },
  deployment: ({ body, platform }) => {
    const payload = parseBody(z.object({ commitHash: z.string() }), body)
    platform.realtime.send('deployment', 'Deployment\\NewVersionAvailable', payload)
  },
  reset: ({ platform }) => platform.reset(),
  mails: ({ platform }) => ({ mails: platform.mails }),
}

export const controlRoutes: Route[] = [
  rootRoute('POST /_control/:name', (context) => {
    const name = context.parameters.name ?? ''
    // Checks own keys, so a name such as "toString" can't pick up an inherited function.
    const control = Object.hasOwn(controls, name) ? controls[name] : undefined
    if (!control) throw notFound(`No such control: ${name}`)
    const answer = control(context)
    // A control that returns nothing is answered with an empty object; mails returns one with a
    // list, which is sent as JSON.
    return answer === undefined ? done : json(answer)
  }),
]
