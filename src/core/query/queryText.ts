/** The parameters of an address: a list for a repeated name, null for one written without "=". */
type QueryParams = Record<string, string | string[] | null>

function decode(text: string): string {
  const spaced = text.replaceAll('+', ' ')
  try {
    return decodeURIComponent(spaced)
  } catch {
    return spaced
  }
}

/** Reads the query of an address; names come in alphabetical order. */
export function parseQuery(search: string): QueryParams {
  const values = new Map<string, (string | null)[]>()
  for (const pair of search.replace(/^\?/, '').split('&').filter(Boolean)) {
    const [, name = '', value] = /^([^=]*)(?:=(.*))?$/s.exec(pair) ?? []
    const key = decode(name)
    values.set(key, [...(values.get(key) ?? []), value === undefined ? null : decode(value)])
  }
  return Object.fromEntries(
    [...values.keys()].sort().map((name) => {
      const list = values.get(name) ?? []
      return [name, list.length === 1 ? (list[0] ?? null) : list.map((value) => value ?? '')]
    }),
  )
}

const pairText = (name: string, value: string | null) =>
  encodeURIComponent(name) + (value === null ? '' : `=${encodeURIComponent(value)}`)

/** Writes a query with its "?", names in alphabetical order; empty without parameters. */
export function formatQuery(params: QueryParams): string {
  const pairs = Object.keys(params)
    .sort()
    .flatMap((name) => {
      const value = params[name] ?? null
      return Array.isArray(value) ? value.map((item) => pairText(name, item)) : pairText(name, value)
    })
  return pairs.length ? `?${pairs.join('&')}` : ''
}
