import type { RouterHistory } from '../router/history'
import { formatQuery, parseQuery } from './queryText'

/** Gives a parameter another text, or takes it out of the address, without making a step of the history. */
export function replaceQueryParam(history: RouterHistory, name: string, text?: string): void {
  const { search, ...location } = history.location
  const { [name]: current, ...others } = parseQuery(search)
  if (current === text) return
  const params = text === undefined ? others : { ...others, [name]: text }
  history.replace({ ...location, search: formatQuery(params) })
}

/** Puts what shows in the address, where it only is the last choice: who goes back after another one finds it again. */
export function keepShownParam(history: RouterHistory, name: string, text?: string): void {
  if (!(name in parseQuery(history.location.search))) replaceQueryParam(history, name, text)
}
