/*
 * Offers the values of a field in a select that fits its type and options, and stores the chosen
 * ones as an `IN` condition. The three selects share one set of props, so reading and storing work
 * the same for each. An option that fits none of them shows an error with its key.
 */
import type { Choice } from '@/core/enums/choices'
import { type EnumDefinition, isEnumDefinition } from '@/core/enums/registry'
import { useLocale } from '@/core/i18n/locale'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { Select } from '@/ui/select/Select'
import type { FilterEditorProps } from './conditions'
import { listTextOptions, nameGoneValue } from './valueOptions'

/** Several values of which a record has to have one. */
export function ValueListFilterEditor({ filterOption, value, onChange }: FilterEditorProps) {
  const { key, type, label, resource, options } = filterOption
  // A condition with a single value is shown as a list of one: `=` with `x` gives `[x]`, and the
  // next change stores it as `IN`.
  const select = {
    multiple: true,
    'aria-label': label,
    value: value?.values ?? (value?.value === undefined || value.value === null ? [] : [value.value]),
    // Null and an empty list both take the field out of the filter.
    onChange(values: unknown[] | null) {
      onChange(values?.length ? { key, type, operator: 'IN', values } : undefined, key)
    },
  }
  // Checked first, so a resource goes before any `options` on the same field.
  if (type === 'ModelId' && resource) return <ResourceSelect {...select} resource={resource} withArchived />
  if (isEnumDefinition(options)) return <KeySelect {...select} enumeration={options} />
  if (Array.isArray(options)) return <TextSelect {...select} options={options} />
  return <ErrorMessage error={`Filter option was not configured properly: ${key}`} />
}

interface ValueSelectProps {
  multiple: boolean
  'aria-label': string
  value: unknown[]
  onChange: (values: unknown[] | null) => void
}

const KeySelect = (props: ValueSelectProps & { enumeration: EnumDefinition }) => (
  <EnumSelect {...props} getDisplayValue={nameGoneValue} />
)

function TextSelect({ options, ...select }: ValueSelectProps & { options: readonly Choice[] }) {
  const { locale } = useLocale()
  return <Select {...select} getDisplayValue={nameGoneValue} options={listTextOptions(options, locale)} />
}
