/*
 * Builds routes in layers and finds the one that answers a request. openRoute adds the agency to
 * the context, tokenRoute adds the token and its user, and userRoute narrows the accepted token
 * states. findRoute returns the route with its path parameters, which must be in the context
 * before the route answers, since openRoute looks up the agency by the parameter "tenant". A
 * failed check is thrown as a refusal, so the inner handler runs only with a complete context.
 */
import { type MatchFunction, match } from 'path-to-regexp'
import type { User } from '@/core/auth/user'
import type { Agency } from '../../agency'
import type { Platform, Token, TokenState } from '../platform'
import type { Answer } from './answers'
import { authenticationRefusal, notFound } from './refusal'
import type { PlatformRequest } from './requests'

export interface RequestContext extends PlatformRequest {
  platform: Platform
  /** From the path; "" when an optional one is missing. */
  parameters: Readonly<Record<string, string>>
  token?: Token
}

export interface AgencyContext extends RequestContext {
  agency: Agency
}

export interface UserContext extends AgencyContext {
  user: User
  token: Token
}

type Handler<Context> = (context: Context) => Answer | Promise<Answer>

export interface Route {
  method: string
  match: MatchFunction<Record<string, string | string[]>>
  answer: Handler<RequestContext>
}

type Address = `${'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'} /${string}`

function createRoute(address: Address, prefix: string, answer: Route['answer']): Route {
  const [method = '', path = ''] = address.split(' ')
  return { method, match: match(prefix + path, { decode: decodeURIComponent }), answer }
}

/** Open to everyone; the path counts from the server's root. */
export const rootRoute = (address: Address, answer: Handler<RequestContext>): Route =>
  createRoute(address, '', answer)

/** Open to everyone, for one agency: a dead or locked token is ignored. */
export const openRoute = (address: Address, answer: Handler<AgencyContext>): Route =>
  createRoute(address, '/v1/tenant/:tenant', (context) => {
    // Compared as text: for agency 12, "12" matches and "012" does not.
    const agency = context.platform.agencies.find(
      ({ tenant }) => String(tenant.id) === context.parameters.tenant,
    )
    if (!agency) throw notFound('Deze organisatie bestaat niet.')
    return answer({ ...context, agency })
  })

/** For whoever holds a token of the agency in one of these states. */
export const tokenRoute = (address: Address, states: TokenState[], answer: Handler<UserContext>): Route =>
  openRoute(address, (context) => {
    const { agency, token } = context
    if (!context.headers.authorization) throw authenticationRefusal('MissingTokenInRequest')
    const user = token && agency.database.find('users', token.userId)
    // The user was looked up by id in this agency's own database, where the id in another agency's
    // token could belong to someone else; hence the comparison of agencies.
    if (!user || token.agency !== agency || user.login_disabled) throw authenticationRefusal('InvalidToken')
    if (!states.includes(token.state)) {
      throw authenticationRefusal(token.state === 'Locked' ? 'TokenIsLocked' : 'TokenRequiresVerification')
    }
    return answer({ ...context, token, user })
  })

/** For signed-in users. */
export const userRoute = (address: Address, answer: Handler<UserContext>): Route =>
  tokenRoute(address, ['Active'], answer)

export function findRoute(
  routes: readonly Route[],
  { method, path }: PlatformRequest,
): { route: Route; parameters: Record<string, string> } {
  // The first match wins, so a specific path must come before a pattern that also covers it.
  for (const route of routes) {
    const found = route.method === method && route.match(path)
    if (found) {
      // A wildcard yields a list, which is joined again: ['a', 'b'] becomes "a/b". A single value
      // passes through unchanged.
      const parameters = Object.entries(found.params).map(([name, value]) => [name, [value].flat().join('/')])
      return { route, parameters: Object.fromEntries(parameters) }
    }
  }
  throw notFound(`No such address: ${method} ${path}`)
}
