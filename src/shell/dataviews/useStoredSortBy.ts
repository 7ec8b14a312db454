/*
 * Keeps the chosen order of a list both in state and in local storage. What is stored is checked
 * before use, and where there is none the page's default applies. The setter writes to both
 * places, so that a later visit begins with the same order.
 */
import { isEqual } from 'es-toolkit'
import { useCallback, useState } from 'react'
import { isObject } from '@/core/util/isObject'
import { readStored, writeStored } from '@/core/util/persistentValue'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { SortBy } from './dataContext'

const isSortBy = (value: unknown): value is SortBy =>
  isObject(value) &&
  typeof value.attribute === 'string' &&
  (value.direction === 'asc' || value.direction === 'desc')

const readSortBy = (key: string) => readStored(key, isSortBy)

/** The order that the user last chose under a key of local storage, else the page's own. */
export function useStoredSortBy(
  key: string,
  givenDefault?: SortBy,
): [SortBy | undefined, (next: SortBy | undefined) => void] {
  const defaultSortBy = useSteadyValue(givenDefault)
  const [chosen, setChosen] = useState(() => ({ key, sortBy: readSortBy(key) }))
  // Another key is read during the same render, so the order of the former key isn't returned for
  // it.
  const current = chosen.key === key ? chosen : { key, sortBy: readSortBy(key) }
  if (current !== chosen) setChosen(current)
  const sortBy = current.sortBy ?? defaultSortBy

  // With a default of date ascending on show, undefined stores date descending; from there
  // undefined leads back to the default.
  const setSortBy = useCallback(
    (next: SortBy | undefined) => {
      // taking the page's own order away would change nothing: it turns around
      const turned = !next && defaultSortBy && isEqual(sortBy, defaultSortBy) ? turn(defaultSortBy) : next
      writeStored(key, turned)
      setChosen({ key, sortBy: turned })
    },
    [key, sortBy, defaultSortBy],
  )
  return [sortBy, setSortBy]
}

const turn = ({ attribute, direction }: SortBy): SortBy => ({
  attribute,
  direction: direction === 'asc' ? 'desc' : 'asc',
})
