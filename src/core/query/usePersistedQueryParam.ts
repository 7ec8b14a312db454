import { useCallback, useEffect, useState } from 'react'
import { useHistory } from '../router/context'
import { readStored, writeStored } from '../util/persistentValue'
import { type QueryParamValue, writeQueryValue } from './casts'
import { parseQuery } from './queryText'
import { replaceQueryParam } from './replaceQueryParam'
import { useQueryParam } from './useQueryParam'

interface PersistedQueryParamOptions<Cast extends 'string' | 'number'> {
  /** Where local storage keeps the last value. */
  key: string
  name: string
  castAs: Cast
  defaultValue?: QueryParamValue<Cast>
}

/** A query parameter that is the last chosen value while the address has none. */
export function usePersistedQueryParam<Cast extends 'string' | 'number'>({
  key,
  name,
  castAs,
  defaultValue,
}: PersistedQueryParamOptions<Cast>) {
  type Value = QueryParamValue<Cast>
  const isValue = (stored: unknown): stored is Value => typeof stored === castAs
  const read = () => ({ key, value: readStored(key, isValue) })
  const [last, setLast] = useState(read)
  const [value, setParam] = useQueryParam({ name, castAs, defaultValue: last.value ?? defaultValue })

  if (last.key !== key) setLast(read)
  else if (value && value !== last.value) setLast({ key, value })

  useEffect(() => {
    // a link may have brought it
    if (value) writeStored(key, value)
  }, [key, value])

  const history = useHistory()
  const setValue = useCallback(
    (next: Value | null | undefined) => {
      // who goes back finds what showed here, not what was chosen last
      if (!(name in parseQuery(history.location.search))) {
        replaceQueryParam(history, name, writeQueryValue(value, castAs))
      }
      writeStored(key, next)
      setLast({ key, value: next ?? undefined })
      setParam(next)
    },
    [key, name, castAs, value, history, setParam],
  )
  return [value, setValue] as const
}
