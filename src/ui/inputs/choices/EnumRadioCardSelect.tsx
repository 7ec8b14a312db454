import type { EnumDefinition } from '@/core/enums/registry'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import type { FormControlProps } from '@/ui/forms/engine/useFormControl'
import { toIconName } from '@/ui/icons/toIconName'
import { RadioCardSelect } from './RadioCardSelect'

interface EnumRadioCardSelectProps<Key extends string> extends FormControlProps<Key> {
  enumeration: EnumDefinition<Key>
  /** The keys to choose from, in this order. */
  only?: readonly Key[]
  vertical?: boolean
}

/** A choice out of the keys of an enum, each explained on a card. */
export function EnumRadioCardSelect<Key extends string>(props: EnumRadioCardSelectProps<Key>) {
  const { enumeration, only = enumeration.keys, ...control } = props
  const translateEnum = useTranslateEnum()
  const options = only.map((key) => {
    const { icon, color } = enumeration.enum[key]
    return {
      value: key,
      title: translateEnum(enumeration, key),
      body: translateEnum(enumeration, key, undefined, 'description'),
      icon: toIconName(icon),
      color,
    }
  })
  return <RadioCardSelect {...control} options={options} />
}
