import type { User } from '@/core/auth/user'

export type SignOnAction = 'login' | 'signup'

/** What the platform's sign-on page tells the page that opened it. */
type SignOnOutcome = { user: User; token: string } | { errorCode: string }

interface SignOnMessage {
  /** "Login" or "Signup", a colon and the outcome. */
  result: string
  user: User
  token: string
}

/** Fails on a text that is no JSON. */
export function readSignOnMessage(text: string): SignOnOutcome {
  const { result, user, token } = JSON.parse(text) as SignOnMessage
  return result.endsWith(':Success') ? { user, token } : { errorCode: result.replace(/^(Signup|Login):/, '') }
}

/** The error with which the platform sent the browser back to the app, when it is about this way to sign on. */
export function findReturnedError(search: string, driver: string, action: SignOnAction): string | undefined {
  const returned = new URLSearchParams(search).get('socialite') ?? ''
  const [, ofDriver, kind, errorCode] = /([a-z]+)\/(Login|Signup):(\w+)$/.exec(returned) ?? []
  return ofDriver === driver && (kind === 'Login') === (action === 'login') ? errorCode : undefined
}
