/*
 * Shows all options in one list: first the selected ones in the order of the form value, then the
 * others in the order of `options`. A toggle appends a value at the end or filters it out, while a
 * drop and an arrow key both end in `swap`, which exchanges two values and hands the new list to
 * the form control. The order isn't held here: the rows are worked out from the control's value at
 * each render, so a change shows once that value comes back.
 */
import { DragDropProvider, type DragEndEvent } from '@dnd-kit/react'
import styled from '@emotion/styled'
import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { compact } from '@/core/util/lists'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { dragByHandle } from '@/ui/lists/reordering'
import { radius, themeColor } from '@/ui/theme/styles'
import { OrderedMultiSelectItem, type OrderedOption } from './OrderedMultiSelectItem'

interface OrderedMultiSelectProps<Value extends string> extends FormControlProps<Value[]> {
  options: readonly OrderedOption<Value>[]
  /** Shows the place of each selected option. */
  showSelectionIndex?: boolean
  /** What stands beside an option. */
  renderDetails?: (value: Value) => ReactNode
}

/** A copy of the list in which two values have each other's place. */
const swapValues = <Value,>(list: readonly Value[], one: Value, other: Value): Value[] =>
  list.map((value) => (value === one ? other : value === other ? one : value))

/** The choice of several values whose order counts; two of them trade places when one is dropped on the other. */
export function OrderedMultiSelect<Value extends string>({
  options,
  showSelectionIndex = false,
  renderDetails,
  ...controlProps
}: OrderedMultiSelectProps<Value>) {
  const control = useFormControl<Value[]>(controlProps)
  const selection = control.value ?? []
  const list = useRef<HTMLUListElement>(null)
  // Filled by `swap` and read after the render that follows. It is a ref, because noting it needs
  // no render of its own.
  const movedValue = useRef<Value>(undefined)

  // a row that was moved by key keeps the focus, for the next step
  useLayoutEffect(() => {
    if (movedValue.current === undefined) return
    list.current?.querySelector<HTMLElement>(`[data-handle="${movedValue.current}"]`)?.focus()
    // The effect has no dependency list and so runs after each render; without this, a later one
    // would pull the focus back to the row.
    movedValue.current = undefined
  })

  function swap(moved: Value | undefined, target: Value | undefined) {
    // There is no target when a row is dropped beside the list, or when a key steps past the first
    // or last selected row.
    if (!moved || !target || moved === target) return
    // Unselected rows stand in the same list but have no place in the order, so a drop on one
    // changes nothing.
    if (!selection.includes(moved) || !selection.includes(target)) return
    movedValue.current = moved
    control.onChange(swapValues(selection, moved, target))
  }

  function handleDragEnd({ operation: { source, target }, canceled }: DragEndEvent) {
    if (!canceled) swap(source?.id as Value | undefined, target?.id as Value | undefined)
  }

  // A selected value without an option gets no row but stays in the selection. With ['a', 'x',
  // 'b'] and no option for 'x', arrow down on 'a' trades with the next visible row, 'b', and gives
  // ['b', 'x', 'a'].
  const selected = compact(selection.map((value) => options.find((option) => option.value === value)))
  const rows = [...selected, ...options.filter(({ value }) => !selection.includes(value))]
  return (
    <DragDropProvider {...dragByHandle} onDragEnd={handleDragEnd}>
      <Frame ref={list} {...control.groupAttributes}>
        {rows.map((option, index) => {
          const isSelected = index < selected.length
          return (
            <OrderedMultiSelectItem
              key={option.value}
              option={option}
              index={index}
              count={rows.length}
              isSelected={isSelected}
              hasOrder={selected.length > 1}
              showIndex={showSelectionIndex}
              onToggle={() =>
                control.onChange(
                  isSelected
                    ? selection.filter((value) => value !== option.value)
                    : [...selection, option.value],
                )
              }
              onMove={(step) => swap(option.value, selected[index + step]?.value)}
            >
              {renderDetails?.(option.value)}
            </OrderedMultiSelectItem>
          )
        })}
      </Frame>
    </DragDropProvider>
  )
}

const Frame = styled.ul`
  flex: 1 1 auto;
  min-width: 0;
  margin: 0;
  padding: 0;
  border: 1px solid ${themeColor('inputBorder')};
  border-radius: ${radius()};
  background: ${themeColor('inputBackground')};
  overflow: hidden;
`
