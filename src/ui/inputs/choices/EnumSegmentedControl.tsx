/*
 * Turns keys of an enum into options for `SegmentedControl`, looking up label, icon and colour for
 * each key. Binding to the form and handling a choice are left to that control, which gets the
 * remaining props unchanged.
 */
import type { EnumDefinition } from '@/core/enums/registry'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { toIconName } from '@/ui/icons/toIconName'
import { SegmentedControl, type SegmentedControlProps } from './SegmentedControl'

interface EnumSegmentedControlProps<Key extends string> extends Omit<SegmentedControlProps<Key>, 'options'> {
  enumeration: EnumDefinition<Key>
  /** The keys to choose from, in this order. */
  only?: readonly Key[]
}

/** A choice out of the keys of an enum. */
export function EnumSegmentedControl<Key extends string>(props: EnumSegmentedControlProps<Key>) {
  // Without `only`, the enum's own `keys` decide which segments there are and in what order.
  const { enumeration, only = enumeration.keys, ...control } = props
  const getLabel = useEnumLabel(enumeration)
  const options = only.map((key) => {
    const { icon, color } = enumeration.enum[key]
    return { value: key, label: getLabel(key), icon: toIconName(icon), color }
  })
  return <SegmentedControl {...control} options={options} />
}
