/** What a navigation tells besides its address. */
export interface LocationState {
  /** The workspace tab that the location belongs to; an unknown one opens a new tab. */
  tabId?: string
  [key: string]: unknown
}

export interface RouterLocation {
  /** Percent-encoded, as in the address bar. */
  pathname: string
  /** Empty, or begins with "?". */
  search: string
  /** Empty, or begins with "#". */
  hash: string
  state?: LocationState
}

/** An address, or the parts of one; "?…" and "#…" alone stay on the current path. */
export type NavigationTarget = string | Partial<RouterLocation>

export const toHref = ({ pathname = '', search = '', hash = '' }: Partial<RouterLocation>): string =>
  pathname + search + hash

/** What can't be read as an address leads to a page that isn't there. */
function readAddress(href: string, base: string): URL {
  try {
    return new URL(href, base)
  } catch {
    return new URL(`/${encodeURIComponent(href)}`, base)
  }
}

/** The location that a target means when seen from another one. */
export function toLocation(
  target: NavigationTarget,
  from: RouterLocation,
  state?: LocationState,
): RouterLocation {
  // two slashes at the start would name another host
  const href = (typeof target === 'string' ? target : toHref(target)).replace(/^\/+/, '/')
  const { pathname, search, hash } = readAddress(href, `http://app${toHref(from)}`)
  return { pathname, search, hash, state: state ?? (typeof target === 'string' ? undefined : target.state) }
}
