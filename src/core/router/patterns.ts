import { compile, type Key, type MatchFunction, match } from 'path-to-regexp'

/** The texts of a pattern's parameters, by name. */
export type RouteParams = Record<string, string | undefined>

export interface RouteMatch {
  /** The part of the path that matched. */
  url: string
  params: RouteParams
}

export type PathParams = Record<string, string | number | null | undefined>

/** An address means the same with and without a slash at its end. */
export const withoutLastSlash = (path: string): string => path.replace(/(.)\/$/, '$1')

const matchers = new Map<string, MatchFunction<RouteParams>>()

/** The pattern as the matcher knows it, and the query that a menu's path may end in. */
function readPattern(pattern: string): { path: string; query: string } {
  const query = /\?[\w-]+=.*$/.exec(pattern)?.[0] ?? ''
  const path = pattern.slice(0, pattern.length - query.length).replace(/(^|\/)\*$/, '$1(.*)')
  return { path: withoutLastSlash(path), query }
}

function decodeSegment(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

function getMatcher(pattern: string, exact: boolean): MatchFunction<RouteParams> {
  const key = `${exact}${pattern}`
  const known = matchers.get(key)
  if (known) return known
  const matcher = match<RouteParams>(readPattern(pattern).path, { end: exact, decode: decodeSegment })
  matchers.set(key, matcher)
  return matcher
}

/**
 * Matches a path without its query: ":name", ":name?", ":name(\d+)", ":name(.+)" and "*".
 * A trailing slash on either side makes no difference; not exact also takes longer paths.
 */
export function matchPath(pattern: string, pathname: string, exact = true): RouteMatch | null {
  const result = getMatcher(pattern, exact)(pathname)
  if (!result) return null
  // "/klanten/5/" is the page around "/klanten/5/locaties" too
  const url = exact ? result.path : withoutLastSlash(result.path)
  return { url, params: { ...result.params } }
}

const anySegment = '[^\\/#\\?]+?'

/** A parameter with a pattern of its own is checked after encoding, and may hold "/" and "+". */
const encodeParameter = (text: string, { pattern }: Key): string =>
  pattern === anySegment ? encodeURIComponent(text) : encodeURI(text).replace(/[?#]/g, encodeURIComponent)

/** The path of a pattern; nothing when a parameter is missing or doesn't fit. */
export function buildPath(pattern: string, params: PathParams = {}): string | undefined {
  const { path, query } = readPattern(pattern)
  const fill = compile<PathParams>(path, { encode: encodeParameter })
  try {
    return (fill(params) || '/') + query
  } catch {
    return undefined
  }
}
