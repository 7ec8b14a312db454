import { useEffect, useRef } from 'react'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { hasSameKeys, type SelectionKey } from '@/ui/selection/selectionRules'
import { useSelection } from '../table/useSelection'

/** Keeps a field that holds a list of ids equal to the selection of the list around it; shows nothing. */
export function SelectionFieldSync(props: FormControlProps<SelectionKey[]>) {
  const { value, onChange } = useFormControl<SelectionKey[]>(props)
  const { selection, setSelection } = useSelection()
  const handled = useRef<{ value?: typeof value; selection: SelectionKey[] }>(undefined)
  /** What both held last: the one that differs from it has changed. */
  const agreed = useRef<SelectionKey[]>([])

  useEffect(() => {
    // in development an effect may run twice, before either side holds its new list
    if (handled.current?.value === value && handled.current?.selection === selection) return
    handled.current = { value, selection }
    const field = value ?? []
    if (!hasSameKeys(field, agreed.current)) {
      agreed.current = field
      setSelection(field)
    } else if (!hasSameKeys(selection, agreed.current)) {
      agreed.current = selection
      onChange(selection)
    }
  }, [value, selection, onChange, setSelection])
  return null
}
