export type SelectKeyAction =
  'open' | 'next' | 'previous' | 'choose' | 'removeLast' | 'clear' | 'leave' | 'hold'

interface KeySituation {
  isMenuShown: boolean
  /** Absent without a search field. */
  searchText?: string
  /** Several values can be chosen, and some are. */
  hasRemovableValues: boolean
  isClearable: boolean
}

/** What a key does in a select that has the focus; nothing when it is none of its business. */
export function findKeyAction(key: string, situation: KeySituation): SelectKeyAction | undefined {
  const { isMenuShown, searchText, hasRemovableValues, isClearable } = situation
  const hasSearch = searchText !== undefined
  switch (key) {
    case 'ArrowDown':
      return isMenuShown ? 'next' : 'open'
    case 'ArrowUp':
      return isMenuShown ? 'previous' : undefined
    case 'Enter':
      // a field that searches never sends the form; the button of one without opens by itself
      return isMenuShown ? 'choose' : hasSearch ? 'hold' : undefined
    case ' ':
      return isMenuShown && !hasSearch ? 'choose' : undefined
    case 'Backspace':
      return searchText === '' && hasRemovableValues ? 'removeLast' : undefined
    case 'Delete':
      return !searchText && isClearable ? 'clear' : undefined
    case 'Escape':
      // an open menu takes it itself
      return hasSearch && !isMenuShown ? 'leave' : undefined
  }
}
