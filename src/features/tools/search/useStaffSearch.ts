import { sortBy } from 'es-toolkit/array'
import { useEffect, useState } from 'react'
import { useDebouncedCallback } from '@/core/util/useDebouncedCallback'
import { useStateRef } from '@/core/util/useStateRef'
import { requestSearch } from '@/domain/worker/requests'
import type { StaffSearchItem, StaffSearchResult } from './searchItem'
import { asksForNumber, listTypedWords } from './typedWords'

interface Answer {
  /** What was searched. */
  query: string
  results: readonly StaffSearchResult[]
  error?: unknown
}

const noAnswer: Answer = { query: '', results: [] }

/** Milliseconds without a key press after which a search begins. */
const typingPause = 150

/** Long enough for the panel to have been drawn. */
const openingTime = 50

/** A text, and what a search in the background finds by it. */
export function useStaffSearch(readItems: () => readonly StaffSearchItem[]) {
  const [text, setText, latestText] = useStateRef('')
  const [answer, setAnswer] = useState(noAnswer)

  // so that the first search finds the items ready
  useEffect(() => {
    const timer = setTimeout(readItems, openingTime)
    return () => clearTimeout(timer)
  }, [readItems])

  async function findResults(query: string): Promise<Answer> {
    try {
      const hits = await requestSearch(readItems(), query)
      const matches = listTypedWords(query)
      // people know the numbers of shifts, hardly ever those of other records
      const sorted = asksForNumber(query)
        ? sortBy(hits, ['score', ({ item }) => item.type !== 'Shift'])
        : hits
      return { query, results: sorted.map((hit) => ({ ...hit, matches })) }
    } catch (error) {
      return { query, results: [], error }
    }
  }

  const search = useDebouncedCallback(
    async (query: string) => {
      if (!query.trim()) return
      const found = await findResults(query)
      // another text may have been typed meanwhile, or none
      if (latestText.current === query) setAnswer(found)
    },
    { delay: typingPause },
  )

  function changeText(next: string) {
    setText(next)
    if (!next.trim()) setAnswer(noAnswer)
    void search(next)
  }

  return { text, changeText, answer, isSearching: text.trim() !== '' && answer.query !== text }
}
