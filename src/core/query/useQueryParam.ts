import { useCallback, useMemo } from 'react'
import { useHistory, useLocation } from '../router/context'
import { type QueryParamCast, type QueryParamValue, readQueryValue, writeQueryValue } from './casts'
import { formatQuery, parseQuery } from './queryText'

interface QueryParamOptions<Cast, Default> {
  name: string
  castAs?: Cast
  /** What an absent or unreadable parameter counts as. */
  defaultValue?: Default
}

const joinRepeated = (raw: string | string[] | null | undefined) => (Array.isArray(raw) ? raw.join('+') : raw)

/**
 * A parameter of the address as a typed value, and its setter; each change is a step of the history.
 * Without a `castAs` it is a text. The same text in the address keeps giving the same object.
 */
export function useQueryParam<Cast extends QueryParamCast = 'string', Default = undefined>({
  name,
  castAs,
  defaultValue,
}: QueryParamOptions<Cast, Default>): [
  QueryParamValue<Cast> | Default,
  (value: QueryParamValue<Cast> | null | undefined) => void,
] {
  const history = useHistory()
  const { search } = useLocation()
  const cast: QueryParamCast = castAs ?? 'string'

  const rawText = JSON.stringify(parseQuery(search)[name] ?? null)
  const value = useMemo(() => {
    const raw: string | string[] | null = JSON.parse(rawText)
    return raw === null ? undefined : readQueryValue(raw, cast)
  }, [rawText, cast])

  const defaultText = useMemo(
    () => (defaultValue === undefined || defaultValue === null ? null : writeQueryValue(defaultValue, cast)),
    [defaultValue, cast],
  )
  const setValue = useCallback(
    (next: unknown) => {
      // the address may have changed since this screen was drawn
      const { pathname, search, hash } = history.location
      const { [name]: current, ...others } = parseQuery(search)
      const text = writeQueryValue(next, cast)
      const isUnchanged = joinRepeated(current) === text
      if (isUnchanged && (text === undefined || defaultText === null || defaultText === text)) return
      const params = text === undefined ? others : { ...others, [name]: text }
      history.push({ pathname, search: formatQuery(params), hash })
    },
    [history, name, cast, defaultText],
  )
  return [(value === undefined ? defaultValue : value) as QueryParamValue<Cast> | Default, setValue]
}
