import { useMemo } from 'react'
import { type EnumDefinition, isEnumDefinition, registerEnum } from '@/core/enums/registry'
import { compact } from '@/core/util/lists'
import { useResourceSelectOptions } from '@/domain/select/useResourceSelectOptions'
import type { SelectOption } from '@/ui/select/option'
import { useEnumOptions } from '@/ui/select/useEnumOptions'
import type { ImportColumnOption, ResolvedImportColumn } from '../importTypes'

const noEnum: EnumDefinition = registerEnum('None', [])
const none = () => false

/** What the values of a source can stand for in a column; nothing for a column that takes any value. */
export function useImportColumnOptions({
  type,
  resource,
  options,
  withArchived,
}: ResolvedImportColumn): SelectOption[] {
  const enumOptions = useEnumOptions({ enumeration: isEnumDefinition(type) ? type : noEnum })
  const { options: recordOptions } = useResourceSelectOptions({
    resource: resource ?? 'roles',
    filter: resource ? undefined : none,
    withArchived,
  })
  const fixedOptions = useMemo(() => options.map(({ value, label }) => ({ value, label })), [options])
  const namedOptions = useMemo(
    () => (resource === 'locations' ? nameInFull(recordOptions, options) : recordOptions),
    [resource, recordOptions, options],
  )
  if (isEnumDefinition(type)) return enumOptions
  return resource ? namedOptions : fixedOptions
}

/** Once chosen, an option shows its label alone, which must tell it from its namesakes. */
function nameInFull(options: readonly SelectOption[], named: readonly ImportColumnOption[]): SelectOption[] {
  const labels = new Map(named.map(({ value, label }) => [value, label]))
  return options.map((option) => ({
    ...option,
    label: labels.get(Number(option.value)) ?? option.label,
    meta: compact(option.meta ?? []).filter(({ key }) => key !== 'client'),
  }))
}

/** Names a record that is no choice any more. */
export const nameFormerOption = ({ formerOptions }: ResolvedImportColumn, id: unknown): string =>
  formerOptions?.find(({ value }) => value === id)?.label ?? `#${id}`
