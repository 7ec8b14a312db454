import { Icon } from '@/ui/icons/iconEnum'
import { EnumSelect } from '@/ui/select/EnumSelect'
import type { SelectProps } from '@/ui/select/selectProps'

/** A choice among all icons. */
export const IconSelect = (props: Omit<SelectProps<string>, 'options'>) => (
  <EnumSelect enumeration={Icon} {...props} />
)
