/*
 * Feeds a select with options that are fetched for the typed text. Typing reaches `run`, which
 * waits for a pause, starts a search and records its progress in one state object. The component
 * turns that state into the spinner, the options, the text for an empty menu and an error below
 * the select.
 */
import { useRef, useState } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useDebouncedCallback } from '@/core/util/useDebouncedCallback'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { Flex } from '@/ui/primitives/layout/Flex'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import type { SelectProps } from '@/ui/select/selectProps'

export interface AsyncSearchSelectProps<Value> extends Omit<SelectProps<Value>, 'options' | 'onSearch'> {
  /** Finds what fits a typed text. */
  fetchOptions: (text: string) => Promise<readonly SelectOption[]>
}

/**
 * Each new state is built whole, so leaving out `error` clears an earlier failure.
 */
interface Search {
  options: readonly SelectOption[]
  isRunning: boolean
  error?: unknown
}

/** A select whose options are searched for elsewhere. */
export function AsyncSearchSelect<Value>({ fetchOptions, ...select }: AsyncSearchSelectProps<Value>) {
  const { search, run } = useSearch(fetchOptions)
  const word = useBundleTranslator('words')
  const hasFailed = search.error !== undefined
  const pending = search.isRunning ? word('loading') : undefined
  return (
    <Flex vertical fill gap={1}>
      <Select
        icon="search"
        {...select}
        isLoading={search.isRunning || select.isLoading}
        options={search.options}
        noMatchMessage={hasFailed ? getErrorMessage(search.error) : pending}
        onSearch={run}
      />
      {hasFailed && <ErrorMessage error={search.error} />}
    </Flex>
  )
}

function useSearch(fetchOptions: AsyncSearchSelectProps<unknown>['fetchOptions']) {
  const [search, setSearch] = useState<Search>({ options: [], isRunning: false })
  // The number of the newest search. A ref, as changing it needs no render and running searches
  // must see the current value.
  const latest = useRef(0)

  const run = useDebouncedCallback(
    async (text: string) => {
      // Counted before the check for blank text, so clearing the input also outdates a running
      // search. If search 1 answers after search 2 began, its 1 no longer equals 2 and the answer
      // is dropped.
      latest.current += 1
      const own = latest.current
      // an earlier search may answer later
      const update = (next: (search: Search) => Search) => own === latest.current && setSearch(next)
      // Blank text fetches nothing and leaves the last options in place.
      if (!text.trim()) return update(({ options }) => ({ options, isRunning: false }))
      update(({ options }) => ({ options, isRunning: true }))
      try {
        const found = await fetchOptions(text)
        // the menu keeps what holds the typed text: that is how these were found
        const options = found.map((option) => ({ ...option, labelForSearch: text }))
        update(() => ({ options, isRunning: false }))
      } catch (error) {
        // The earlier options stay beside the error.
        update(({ options }) => ({ options, isRunning: false, error }))
      }
    },
    { delay: 500 },
  )
  return { search, run }
}
