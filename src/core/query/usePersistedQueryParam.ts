import { useCallback, useEffect, useState } from 'react'
import { useHistory, useLocation } from '../router/context'
import { useIsResting } from '../store/storeValue'
import { readStored, writeStored } from '../util/persistentValue'
import { type QueryParamValue, writeQueryValue } from './casts'
import { parseQuery } from './queryText'
import { keepShownParam } from './replaceQueryParam'
import { useQueryParam } from './useQueryParam'

interface PersistedQueryParamOptions<Cast extends 'string' | 'number'> {
  /** Where local storage keeps the last value. */
  key: string
  name: string
  castAs: Cast
  defaultValue?: QueryParamValue<Cast>
  /** An empty parameter is a choice too: without it the last value would come back on the next visit. */
  isEmptyChosen?: boolean
  /** A link may name what isn't there for this user: then the last value stays as it is. */
  isKnown?: (value: QueryParamValue<Cast>) => boolean
}

/** A query parameter that is the last chosen value while the address has none. */
export function usePersistedQueryParam<Cast extends 'string' | 'number'>({
  key,
  name,
  castAs,
  defaultValue,
  isEmptyChosen = false,
  isKnown = () => true,
}: PersistedQueryParamOptions<Cast>) {
  type Value = QueryParamValue<Cast>
  const isValue = (stored: unknown): stored is Value => typeof stored === castAs
  const read = () => ({ key, value: readStored(key, isValue) })
  const [last, setLast] = useState(read)
  const [value, setParam] = useQueryParam({ name, castAs, defaultValue: last.value ?? defaultValue })

  const param = parseQuery(useLocation().search)[name]
  const isEmptied = param === '' && isEmptyChosen
  const isKept = Boolean(value) && isKnown(value as Value)
  if (last.key !== key) setLast(read)
  else if (isKept && value !== last.value) setLast({ key, value })
  else if (isEmptied && last.value !== undefined) setLast({ key, value: undefined })

  // a tab of before a reload comes back behind the one that is looked at: that is no new choice
  const isResting = useIsResting()
  const [restored] = useState(isResting ? param : undefined)
  const isChosen = param !== restored
  useEffect(() => {
    if (!isChosen) return
    // a link may have brought it
    if (isKept) writeStored(key, value)
    else if (isEmptied) writeStored(key, undefined)
  }, [key, value, isKept, isEmptied, isChosen])

  const history = useHistory()
  const setValue = useCallback(
    (next: Value | null | undefined) => {
      keepShownParam(history, name, writeQueryValue(value, castAs))
      writeStored(key, next)
      setLast({ key, value: next ?? undefined })
      setParam(next)
    },
    [key, name, castAs, value, history, setParam],
  )
  return [value, setValue] as const
}
