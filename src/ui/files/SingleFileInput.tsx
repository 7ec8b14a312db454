/*
 * Wraps FileListField for a form value that is one id or null, turning it into a list and back.
 */
import { useMemo } from 'react'
import { type FormControlProps, useFormControl } from '../forms/engine/useFormControl'
import { FileListField, type FileListLimits } from './FileListField'

type SingleFileInputProps = Omit<FormControlProps<number | null>, 'transformValue'> &
  Omit<FileListLimits, 'maxNumberOfFiles' | 'minNumberOfFiles'>

/** One file; the value is its id. */
export function SingleFileInput({ name, value, onChange, ...limits }: SingleFileInputProps) {
  const control = useFormControl<number | null>({ name, value, onChange })
  const id = control.value
  // Memoised, so the list stays the same array while the id does.
  const ids = useMemo(() => (id ? [id] : []), [id])
  // An emptied list has no first id, so the form gets null.
  return (
    <FileListField
      {...limits}
      isSingle
      control={{ ...control, value: ids, onChange: ([first = null]) => control.onChange(first) }}
    />
  )
}
