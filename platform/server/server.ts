/*
 * Turns each HTTP request into an answer of the platform. A request gets the current platform and
 * its token, is read, can be held up or failed by the platform's switches, and then goes to the
 * route that fits it. Whatever is thrown on the way becomes an answer as well, so a route can
 * refuse by throwing. The switches are shared between requests: a planned failure is used up by
 * the request that meets it.
 */
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import { setTimeout as wait } from 'node:timers/promises'
import { passwordResetRoutes } from './accounts/passwordReset'
import { setupRoutes } from './accounts/setup'
import { signInRoutes } from './accounts/signIn'
import { signupRoutes } from './accounts/signup'
import { signupStepRoutes } from './accounts/signupSteps'
import { socialSignOnRoutes } from './accounts/socialSignOn'
import { findToken } from './accounts/tokens'
import { actionRoutes } from './actions'
import { fileRoutes } from './assets/files'
import { languageModelRoutes } from './assets/languageModel'
import { outsideServiceRoutes } from './assets/outsideServices'
import { pictureRoutes } from './assets/pictures'
import { tenantRoutes } from './assets/tenants'
import { translationRoutes } from './assets/translations'
import { assistantRoutes } from './assistant'
import { controlRoutes } from './controls'
import { type Answer, json, writeAnswer } from './http/answers'
import { Refusal } from './http/refusal'
import { type PlatformRequest, readRequest } from './http/requests'
import { findRoute, openRoute, type Route } from './http/routing'
import type { Platform, Token } from './platform'
import { realtimeRoutes } from './realtime/authorisation'
import { compositionRoutes } from './records/compositions'
import { contractRoutes } from './records/contracts'
import { declarationCompositionRoutes } from './records/declarationCompositions'
import { resourceRoutes } from './records/resources'
import { syncRoutes } from './records/sync'
import { usageRoutes } from './records/usage'
import { signingRoutes } from './signing'

/** The first that fits answers, so the general addresses come last. */
const routes: Route[] = [
  openRoute('GET /version', ({ platform }) => json(platform.switches.version)),
  ...tenantRoutes,
  ...translationRoutes,
  ...setupRoutes,
  ...signInRoutes,
  ...signupRoutes,
  ...signupStepRoutes,
  ...socialSignOnRoutes,
  ...passwordResetRoutes,
  ...signingRoutes,
  ...realtimeRoutes,
  ...syncRoutes,
  ...fileRoutes,
  ...compositionRoutes,
  ...declarationCompositionRoutes,
  ...usageRoutes,
  ...contractRoutes,
  ...resourceRoutes,
  ...actionRoutes,
  ...assistantRoutes,
  ...outsideServiceRoutes,
  ...languageModelRoutes,
  ...pictureRoutes,
]

/**
 * Control requests pass by the delay, the planned failures and the maintenance, so they get
 * through while other requests are held up.
 */
const isControl = ({ path }: PlatformRequest): boolean => path.startsWith('/_control/')

async function answerRequest(
  platform: Platform,
  request: PlatformRequest,
  token: Token | undefined,
  hasControls: boolean,
): Promise<Answer> {
  const { switches } = platform
  if (!isControl(request)) {
    if (switches.delay) await wait(switches.delay)
    // The path need only occur somewhere in the address: '/contracts' also hits '/contracts/1'. Of
    // several failures that fit, the first in the list is taken.
    const failure = switches.failures.find(({ path = '' }) => request.path.includes(path))
    if (failure) {
      // Each failure serves one request. Nothing awaits between finding and removing it, so two
      // requests at once can't use up the same one.
      switches.failures.splice(switches.failures.indexOf(failure), 1)
      return json(failure.body ?? {}, failure.status)
    }
    // Comes after the failures, so a planned failure keeps its own status during maintenance.
    if (switches.isInMaintenance) return json({ message: 'Er wordt even onderhoud gedaan.' }, 503)
  }
  // Control routes go in front because the first fit wins.
  const { parameters, route } = findRoute(hasControls ? [...controlRoutes, ...routes] : routes, request)
  return route.answer({ ...request, platform, parameters, token })
}

/**
 * A refusal carries its own status and body. Decoding a malformed percent sequence throws a
 * URIError, which is the sender's mistake and so a 400. Anything else is logged here, and the
 * sender gets only a general message.
 */
function answerError(error: unknown): Answer {
  if (error instanceof Refusal) return json(error.body, error.status)
  if (error instanceof URIError) return json({ message: 'The address cannot be read.' }, 400)
  console.error(error)
  return json({ message: 'Er ging iets mis op de server.' }, 500)
}

/** Cookies may come along, so the origin is named; the sign-in itself is in a header. */
function crossOriginHeaders({ headers }: IncomingMessage): Record<string, string> {
  return {
    'access-control-allow-origin': headers.origin ?? '*',
    'access-control-allow-credentials': 'true',
    'access-control-allow-headers': 'authorization, content-type, openai-organization',
    'access-control-allow-methods': 'GET, POST, PUT, PATCH, DELETE',
    'access-control-expose-headers': 'x-token-auto-lock-after, content-disposition',
    'access-control-max-age': '600',
    vary: 'origin',
  }
}

/**
 * The platform is read anew for each request, so it can be replaced while the server runs; one
 * request keeps the same platform to its end.
 */
export function createPlatformServer(readPlatform: () => Platform, hasControls: boolean): Server {
  async function handle(incoming: IncomingMessage, response: ServerResponse): Promise<void> {
    const headers = crossOriginHeaders(incoming)
    // A browser's preflight is answered before the platform is read, so it meets no delay and uses
    // up no planned failure.
    if (incoming.method === 'OPTIONS') {
      response.writeHead(204, headers).end()
      return
    }
    const platform = readPlatform()
    const token = findToken(platform, incoming.headers.authorization)
    // The catch covers both reading the request and answering it, so failures are also written
    // with the cross-origin headers, without which a browser would hide them from the app.
    const answer = await readRequest(incoming)
      .then((request) => answerRequest(platform, request, token, hasControls))
      .catch(answerError)
    // Looked at after the answer, since the request itself may have ended the token or changed its
    // state.
    if (token?.state === 'Active' && platform.tokens.has(token.text)) {
      headers['x-token-auto-lock-after'] = String(platform.switches.autoLockAfter)
    }
    await writeAnswer(response, answer, headers)
  }

  return createServer((incoming, response) => {
    // What still fails here, such as writing the answer, can't be answered any more, so the
    // connection is cut. Without this catch the rejection would go unhandled, which by default
    // ends the Node process.
    handle(incoming, response).catch((error) => {
      console.error(error)
      response.destroy()
    })
  })
}
