/** What names a selectable thing: mostly the id of a record. */
export type SelectionKey = string | number

export const isSelectionKey = (value: unknown): value is SelectionKey =>
  typeof value === 'string' || typeof value === 'number'

/**
 * `Toggle`: a click toggles one key. `Single`: at most one key is selected. `Multiple`: a click selects
 * only this key, and with shift toggles it.
 */
export type SelectionMode = 'Toggle' | 'Single' | 'Multiple'

export const hasSameKeys = (a: readonly SelectionKey[], b: readonly SelectionKey[]): boolean =>
  a.length === b.length && a.every((key, index) => key === b[index])

/** The selection after one key is selected or deselected. */
export function withSelected(
  selection: SelectionKey[],
  key: SelectionKey,
  isSelected: boolean,
  mode: SelectionMode,
): SelectionKey[] {
  if (mode === 'Single') return isSelected ? [key] : []
  if (selection.includes(key) === isSelected) return selection
  return isSelected ? [...selection, key] : selection.filter((other) => other !== key)
}

/** The selection after a click on what a key names. */
export function withClicked(
  selection: SelectionKey[],
  key: SelectionKey,
  mode: SelectionMode,
  isShiftPressed: boolean,
): SelectionKey[] {
  if (mode === 'Multiple' && !isShiftPressed) return hasSameKeys(selection, [key]) ? [] : [key]
  return withSelected(selection, key, !selection.includes(key), mode)
}
