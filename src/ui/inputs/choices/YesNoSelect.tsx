/*
 * Offers true and false as the two options of a select, with words, icons and colours that a
 * caller can replace. The null in the value type leaves room for no answer at all.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { IconName } from '@/ui/icons/iconNames'
import { Text } from '@/ui/primitives/text/Text'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import type { SelectProps } from '@/ui/select/selectProps'

export interface YesNoSelectProps extends Omit<SelectProps<boolean | null>, 'options'> {
  yesLabel?: string
  noLabel?: string
  yesIcon?: IconName
  noIcon?: IconName
  /** Draws no as the usual answer. */
  muteNo?: boolean
  /** Further parts of the options. */
  yes?: Partial<SelectOption>
  no?: Partial<SelectOption>
}

/** Yes or no, as a choice that may also be open. */
export function YesNoSelect(props: YesNoSelectProps) {
  const word = useBundleTranslator('words')
  const { yesLabel = word('yes'), noLabel = word('no'), yesIcon = 'check-circle', noIcon = 'ban' } = props
  const { muteNo, yes, no, ...select } = props
  // `yes` and `no` are spread last, so they win over the label, icon and colour given here. A
  // muted label is an element instead of a string, so its plain text goes along for the search.
  const options: SelectOption[] = [
    { value: true, label: yesLabel, icon: yesIcon, color: 'success', ...yes },
    {
      value: false,
      label: muteNo ? <Text muted>{noLabel}</Text> : noLabel,
      labelForSearch: muteNo ? noLabel : undefined,
      icon: noIcon,
      color: muteNo ? 'muted' : 'danger',
      ...no,
    },
  ]
  // The options stand after the spread, so nothing in the other props can replace them.
  return <Select {...select} options={options} />
}
