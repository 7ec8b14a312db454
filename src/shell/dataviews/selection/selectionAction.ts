import type { Action } from '@/ui/actions/action'

/** Something to do with the selected records, or with those among them that it suits. */
export interface SelectionAction<Model extends object> extends Action<readonly Model[]> {
  /** Unique among the actions; also the label when there is none. */
  key: string
  filter?: (model: Model) => boolean
}

export interface ApplicableAction<Model extends object> {
  action: SelectionAction<Model>
  models: readonly Model[]
}

/** In pixels. */
export const selectionBarHeight = 57
export const selectionActionWidth = 260
const selectionCountWidth = 70

/** Styles for what scrolls behind the bar: a row that gets the focus isn't under it. */
export const scrollAboveSelectionBar = `
  &:has([data-selection-room]) {
    scroll-padding-bottom: ${selectionBarHeight}px;
  }
`

/** The actions that suit any of the selected records, each with those records. */
export const selectApplicableActions = <Model extends object>(
  actions: readonly SelectionAction<Model>[],
  selected: readonly Model[],
): ApplicableAction<Model>[] =>
  actions
    .map((action) => ({ action, models: action.filter ? selected.filter(action.filter) : selected }))
    .filter(({ models }) => models.length > 0)

interface BarRoom {
  width: number
  hideSelectionCount?: boolean
  isTouchOrSmall: boolean
}

/** Shares the actions out over the bar's buttons and the menu that takes the rest. */
export function arrangeActions<Item>(
  items: readonly Item[],
  { width, hideSelectionCount, isTouchOrSmall }: BarRoom,
): { buttons: readonly Item[]; menu: readonly Item[] } {
  if (isTouchOrSmall) return { buttons: [], menu: items }
  const room = Math.floor((width - (hideSelectionCount ? 0 : selectionCountWidth)) / selectionActionWidth)
  if (items.length <= room) return { buttons: items, menu: [] }
  const buttonCount = Math.max(0, room - 1)
  return { buttons: items.slice(0, buttonCount), menu: items.slice(buttonCount) }
}
