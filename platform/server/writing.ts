import type { Agency } from '../agency'
import type { UserContext } from './http/routing'
import type { Platform } from './platform'
import type { Journal, LoggedAction } from './realtime/journal'

export function journalOf(platform: Platform, agency: Agency): Journal {
  const journal = platform.journals.get(agency)
  if (!journal) throw new Error(`${agency.tenant.name} has no journal`)
  return journal
}

/** Runs a write in the name of the request's user: all or nothing, with its history and notices. */
export const writeAs = <Result>(
  { agency, platform, user }: UserContext,
  write: () => Result,
  action?: LoggedAction,
): Result => journalOf(platform, agency).write(user, write, action)
