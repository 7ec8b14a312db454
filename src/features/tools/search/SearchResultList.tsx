/*
 * Shows search hits in order, with a tag for each type to filter by, and lets the keyboard choose
 * and open one while focus stays in the input. The items and query describe an answered search,
 * while text is what has been typed since; when the two differ, Enter is remembered until the
 * answer catches up. The cursor hook holds the chosen type and hit and derives from them what is
 * shown. A hidden status line reads out the current hit.
 */
import styled from '@emotion/styled'
import { type ReactNode, useEffect, useEffectEvent, useMemo, useState } from 'react'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { toIconName } from '@/ui/icons/toIconName'
import { useKeyboardShortcut } from '@/ui/keyboard/useKeyboardShortcut'
import { Tag } from '@/ui/primitives/Tag'
import { HiddenText } from '@/ui/primitives/text/HiddenText'
import { fontSize, space } from '@/ui/theme/styles'
import { countTypes, sortResults, stepType } from './resultOrder'
import { SearchResultItem } from './SearchResultItem'
import { getStaffUri, type StaffSearchResult } from './searchItem'
import { SearchResultType } from './searchResultType'
import { asksForNumber } from './typedWords'
import { useOpenInNewTab } from './useOpenInNewTab'

interface SearchResultListProps {
  items: readonly StaffSearchResult[]
  /**
   * The search that the items answer, which can lag behind the text.
   */
  query: string
  /** What is typed by now: Enter waits for what it finds. */
  text?: string
  /** Shows while nothing is searched. */
  placeholder?: ReactNode
  noResults?: ReactNode
}

/** Hits by their type, for the mouse and for the arrow keys and Enter, also while someone types. */
export function SearchResultList({
  items,
  query,
  text = query,
  placeholder,
  noResults,
}: SearchResultListProps) {
  const titleOfType = useEnumLabel(SearchResultType)
  // The hook has to run before the early returns below, as React needs the same hooks on each
  // render.
  const { typeCounts, type, setType, shown, current } = useResultCursor(items, query, text)
  if (!query.trim()) return placeholder
  if (!items.length) return noResults
  const showIds = asksForNumber(query)
  return (
    <>
      <HiddenText role="status">{current && writeResult(current, titleOfType(current.item.type))}</HiddenText>
      {typeCounts.size > 1 && (
        <Types>
          {[...typeCounts].map(([each, count]) => (
            <Tag
              key={each}
              plain
              color={each === type ? 'primary' : 'muted'}
              icon={toIconName(SearchResultType.enum[each].icon)}
              label={`${titleOfType(each)} (${count})`}
              onClick={() => setType(each === type ? undefined : each)}
            />
          ))}
        </Types>
      )}
      {shown.map((result) => (
        <SearchResultItem
          key={result.item.key}
          result={result}
          isSelected={result === current}
          showId={showIds}
        />
      ))}
    </>
  )
}

/** With its facts: many shifts are called after the same location. */
const writeResult = ({ item: { label, meta = [] } }: StaffSearchResult, type: string) =>
  [label, type, ...meta.map((fact) => fact.label && (fact.displayLabel ?? fact.label))]
    .filter(Boolean)
    .join(', ')

/** Which hits show, and the one that Enter opens. */
function useResultCursor(items: readonly StaffSearchResult[], query: string, text: string) {
  const openInNewTab = useOpenInNewTab()
  const sorted = useMemo(() => sortResults(items, query), [items, query])
  // Counted before the type filter, so the tags of the other types stay while one is chosen.
  const typeCounts = useMemo(() => countTypes(sorted), [sorted])
  const [chosenType, setType] = useState<SearchResultType>()
  // A key outlasts a new set of items, where an index would point to some other hit; if the key is
  // no longer shown, the cursor falls back to the first hit.
  const [chosenKey, setChosenKey] = useState<string>()

  // another search may have no hits of the chosen type
  const type = chosenType && typeCounts.has(chosenType) ? chosenType : undefined
  const shown = type ? sorted.filter(({ item }) => item.type === type) : sorted
  const current = shown.find(({ item }) => item.key === chosenKey) ?? shown[0]

  function moveCursor(step: 1 | -1) {
    // Wraps around at both ends: with three hits, up from index 0 gives -1, which at() reads as
    // the last, and down from index 2 gives 3 % 3 = 0.
    const next = current && shown.at((shown.indexOf(current) + step) % shown.length)
    setChosenKey(next?.item.key)
  }

  const openCurrent = () => current && openInNewTab(getStaffUri(current.item))
  // Without a separate text prop both values are the same, so Enter then opens the current hit at
  // once.
  const isSearching = text.trim() !== '' && text !== query
  const [awaitedText, setAwaitedText] = useState<string>()
  // Typing on after Enter drops the wait, or a hit would open for a text that has since changed.
  // Setting state during render lets React start over before it shows anything.
  if (awaitedText !== undefined && awaitedText !== text) setAwaitedText(undefined)
  // An effect event sees the hit of the latest render without being a dependency, so the effect
  // runs for a new query or a new wait and not for each cursor move.
  const openAwaited = useEffectEvent(() => {
    setAwaitedText(undefined)
    openCurrent()
  })
  // By the render in which the query equals the awaited text, the current hit belongs to that
  // search; if there is none, nothing opens.
  useEffect(() => {
    if (awaitedText !== undefined && awaitedText === query) openAwaited()
  }, [awaitedText, query])

  // These are the values of event.key, which differ from the shortcut names that the listener is
  // registered with.
  const keyHandlers: Record<string, () => void> = {
    ArrowUp: () => moveCursor(-1),
    ArrowDown: () => moveCursor(1),
    ArrowLeft: () => setType(stepType([...typeCounts.keys()], type, -1)),
    ArrowRight: () => setType(stepType([...typeCounts.keys()], type, 1)),
    Enter: () => (isSearching ? setAwaitedText(text) : openCurrent()),
  }

  function handleKey(event: KeyboardEvent) {
    // Enter on a focused link or button already activates it, and would otherwise open the current
    // hit as well.
    const isForControl =
      event.key === 'Enter' && event.target instanceof Element && event.target.closest('a, button')
    // With no hits yet, Enter still counts during a search because it can be awaited; the arrows
    // need a hit to move from.
    const hasTarget = current || (event.key === 'Enter' && isSearching)
    // During composition Enter confirms the characters being written, so it must not open a hit.
    if (!hasTarget || event.defaultPrevented || event.isComposing || isForControl) return false
    keyHandlers[event.key]?.()
  }
  useKeyboardShortcut(['up', 'down', 'left', 'right', 'enter'], handleKey, { allowInInputs: true })

  return { typeCounts, type, setType, shown, current }
}

const Types = styled.div`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(1)};
  padding: ${space(0, 3, 2)};
  font-size: ${fontSize(1)};
`
