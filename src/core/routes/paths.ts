type QueryValue = string | number | boolean | null | undefined

type QueryParams = Record<string, QueryValue | readonly QueryValue[]>

/** A path table below a base path; `$` is the base itself. */
type PrefixedRoutes<Table> = { $: string } & {
  [Name in keyof Table]: Table[Name] extends string
    ? string
    : Table[Name] extends (...args: infer Args) => string
      ? (...args: Args) => string
      : Table[Name] extends object
        ? PrefixedRoutes<Table[Name]>
        : Table[Name]
}

const joinPaths = (base: string, part: string) => `${base.replace(/\/$/, '')}/${part.replace(/^\//, '')}`

function prefixEntry(base: string, entry: unknown): unknown {
  if (typeof entry === 'string') return joinPaths(base, entry)
  if (typeof entry === 'function') return (...args: unknown[]) => joinPaths(base, entry(...args))
  return typeof entry === 'object' && entry !== null ? prefixRoutes(base, entry) : entry
}

/** Puts a path table under a base path; nested tables get the same base. */
export function prefixRoutes<Table extends object>(base: string, table: Table): PrefixedRoutes<Table> {
  const entries = Object.entries(table).map(([name, entry]) => [name, prefixEntry(base, entry)])
  return { $: base, ...Object.fromEntries(entries) }
}

/** A builder of a path with an optional query; parameters without a value are left out. */
export const routeWithQuery =
  (path: string) =>
  (params?: QueryParams): string => {
    if (!params) return path
    const query = new URLSearchParams()
    for (const [name, value] of Object.entries(params)) {
      for (const item of Array.isArray(value) ? value : [value]) {
        if (item !== null && item !== undefined) query.append(name, String(item))
      }
    }
    return `${path}?${query}`
  }

/** What a reader takes from one run, so that a link can't make a page expand millions of ids. */
const longestIdRun = 300

const toId = (item: number | string | { id: number }): number =>
  typeof item === 'object' ? item.id : Number.parseInt(String(item), 10)

/** A list of ids for use inside a path, such as "3-5+7+10". */
export function encodeIdRanges(items: readonly (number | string | { id: number })[]): string {
  const runs: { first: number; last: number }[] = []
  for (const id of items.map(toId).sort((one, other) => one - other)) {
    const run = runs.at(-1)
    if (run && id === run.last + 1 && id - run.first < longestIdRun) run.last = id
    else runs.push({ first: id, last: id })
  }
  return runs.map(({ first, last }) => (first === last ? `${first}` : `${first}-${last}`)).join('+')
}

function expandRun(run: string): number[] {
  const [first = Number.NaN, last = first] = run.split('-').map((text) => Number.parseInt(text, 10))
  const length = Math.min(last - first + 1, longestIdRun)
  // an unreadable part stays an id that no record has, so that a page doesn't act on the others alone
  return length > 0 ? Array.from({ length }, (_, index) => first + index) : [Number.NaN]
}

/** Reads the ids of `encodeIdRanges`, in the order of the text. */
export const parseIdList = (text: string): number[] => text.split('+').flatMap(expandRun)
