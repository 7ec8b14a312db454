import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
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
  const translate = useTranslateEnum()
  // a stored key that isn't offered has its name all the same, though a variant may lack it
  const nameKey = (key: unknown) =>
    translate(enumeration, String(key), undefined, titleVariant) ||
    translate(enumeration, String(key)) ||
    String(key)
  return <Select getDisplayValue={nameKey} {...select} options={options} />
}
