import { type FormControlProps, useFormControl } from '../forms/engine/useFormControl'
import { FileListField, type FileListLimits } from './FileListField'

export interface FileInputProps extends FormControlProps<readonly number[]>, FileListLimits {}

/** Files that are uploaded as soon as they are chosen; the value is the list of their ids. */
export function FileInput({ name, value, onChange, transformValue, ...limits }: FileInputProps) {
  const control = useFormControl<readonly number[]>({ name, value, onChange, transformValue })
  return <FileListField {...limits} control={control} />
}
