import styled from '@emotion/styled'
import { isString } from 'es-toolkit'
import { useEffect, useMemo, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useChange } from '@/core/util/useChange'
import { useDebouncedCallback } from '@/core/util/useDebouncedCallback'
import { TextInput, type TextInputProps } from '@/ui/inputs/text/TextInput'
import { mediaBelow } from '@/ui/layout/breakpoints'
import { HiddenText } from '@/ui/primitives/text/HiddenText'
import { ownProps, radius, space, surfaceBackground, type Themed } from '@/ui/theme/styles'
import { useKeptState } from '../routes/useKeptState'
import { useDataContext } from './dataContext'
import { createRecordSearch } from './quickSearch'

interface QuickSearchProps
  extends Omit<TextInputProps, 'value' | 'onChange' | 'onFocus' | 'search' | 'nullable'> {
  /** In a box of its own. */
  contained?: boolean
}

/** Narrows the records around it to those that match what is typed. */
export function QuickSearch({ contained, placeholder, ...input }: QuickSearchProps) {
  const { t, word } = useI18n('components.data.search.quick-search')
  const {
    quickSearchAttributes: searched,
    countSearch,
    isQuickSearching,
    recordCount: count = 0,
  } = useDataContext() ?? {}
  const [text, setText] = useKeptState(`search by ${searched}`, '', isString)
  const [searchedText, setSearchedText] = useState(text)
  const search = useDebouncedCallback(setSearchedText, { delay: 150 })
  useChange(searchedText, () => countSearch?.())
  const prepareSearch = useFoundRecords(searchedText.trim())

  function handleChange(next: string | null) {
    setText(next ?? '')
    void search(next ?? '')
  }

  const label = placeholder ?? t('placeholder')
  return (
    <SearchBox isContained={contained}>
      <TextInput
        type="text"
        enterKeyHint="search"
        aria-label={label}
        {...input}
        search
        nullable
        placeholder={label}
        value={text}
        onChange={handleChange}
        onFocus={prepareSearch}
        isLoading={text !== searchedText}
      />
      <HiddenText role="status">
        {isQuickSearching && (count > 0 ? word('x-found', { count }) : word('nothing-found'))}
      </HiddenText>
    </SearchBox>
  )
}

/** Shows what a text finds for as long as there is one, also when the records change meanwhile. */
function useFoundRecords(text: string) {
  const { unfilteredRecords, quickSearchAttributes, setQuickSearchRecords } = useDataContext() ?? {}
  const search = useMemo(
    () =>
      unfilteredRecords && quickSearchAttributes?.length
        ? createRecordSearch(unfilteredRecords, quickSearchAttributes)
        : undefined,
    [unfilteredRecords, quickSearchAttributes],
  )
  useEffect(() => {
    if (!text || !search) return
    setQuickSearchRecords?.(search.find(text))
    return () => setQuickSearchRecords?.(undefined)
  }, [text, search, setQuickSearchRecords])
  return search?.prepare
}

const containedStyle = ({ isContained, theme }: { isContained?: boolean } & Themed) =>
  isContained &&
  `
    padding: ${space(2)({ theme })};
    border-radius: ${radius()({ theme })};
    background: ${surfaceBackground()({ theme })};
  `

const SearchBox = styled('div', ownProps())<{ isContained?: boolean }>`
  && {
    flex: 1 1 240px;
  }
  display: flex;
  width: 240px;
  max-width: 320px;

  ${mediaBelow('sm')} {
    max-width: none;
  }
  ${containedStyle}
`
