import { Select } from './Select'
import type { SelectProps } from './selectProps'
import { type EnumOptionsInput, useEnumOptions } from './useEnumOptions'

export type EnumSelectProps<Value, Key extends string> = EnumOptionsInput<Key> &
  Omit<SelectProps<Value>, 'options'>

/** A choice among the keys of an enum. */
export function EnumSelect<Value, Key extends string>({
  enumeration,
  only,
  except,
  sort,
  showDescription,
  nullOption,
  titleVariant,
  ...select
}: EnumSelectProps<Value, Key>) {
  const options = useEnumOptions({
    enumeration,
    only,
    except,
    sort,
    showDescription,
    nullOption,
    titleVariant,
  })
  return <Select {...select} options={options} />
}
