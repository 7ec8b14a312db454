/*
 * Offers a select for the value of a field. The field's options and type decide where the choices
 * come from, and a small component for each source gathers them. They all end in ValueSelect,
 * which reads the chosen value from the surrounding filter and writes it back.
 */
import { isEnumDefinition } from '@/core/enums/registry'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { SyncedResourceName } from '@/core/store/record'
import { useResourceSelectOptions } from '@/domain/select/useResourceSelectOptions'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import type { SelectProps } from '@/ui/select/selectProps'
import { useEnumOptions } from '@/ui/select/useEnumOptions'
import { listTextOptions, nameGoneValue } from '../filterEditors/valueOptions'
import { countOptions } from './quickCondition'
import type { QuickInputProps } from './quickInput'
import { SelectBox } from './SelectBox'
import { useQuickFilterValue } from './useQuickFilterValue'

/** One value that records have to have. */
export function QuickValueFilter({ option }: QuickInputProps) {
  // The order decides: a field's own options win over its type, so a ModelId field with a list
  // doesn't load records. Each source is a component of its own because hooks can't be called
  // conditionally.
  const { type, resource, options } = option
  if (isEnumDefinition(options)) return <KeyFilter option={option} enumeration={options} />
  if (Array.isArray(options)) return <TextFilter option={option} texts={options} />
  if (type === 'ModelId' && resource) return <RecordFilter option={option} resource={resource} />
  return <ValueSelect option={option} options={noOptions} />
}

/**
 * Kept outside the component so that each render passes the same array.
 */
const noOptions: SelectOption[] = []

/**
 * Derived from the hook's parameter, so it follows when that signature changes.
 */
type Enumeration = Parameters<typeof useEnumOptions>[0]['enumeration']

const KeyFilter = ({ option, enumeration }: QuickInputProps & { enumeration: Enumeration }) => (
  <ValueSelect option={option} options={useEnumOptions({ enumeration })} />
)

type Texts = Parameters<typeof listTextOptions>[0]

const TextFilter = ({ option, texts }: QuickInputProps & { texts: Texts }) => (
  <ValueSelect option={option} options={listTextOptions(texts, useLocale().locale)} />
)

/**
 * The hook's result is spread, so a getDisplayValue in it replaces the default of ValueSelect.
 */
const RecordFilter = ({ option, resource }: QuickInputProps & { resource: SyncedResourceName }) => (
  <ValueSelect option={option} {...useResourceSelectOptions({ resource, withArchived: true })} />
)

/**
 * A choice is written as a list of one, such as { values: [3] }, which buildQuickCondition turns
 * into an IN condition; clearing passes undefined, which gives no condition.
 */
function ValueSelect({
  option,
  options,
  getDisplayValue = nameGoneValue,
}: QuickInputProps & Pick<SelectProps, 'options' | 'getDisplayValue'>) {
  const word = useBundleTranslator('words')
  const { value: condition, setValue } = useQuickFilterValue(option)
  const { label, valueCounts } = option
  // A condition may hold a list or a single value, so both are tried; null means that nothing is
  // chosen.
  const chosen = condition?.values?.[0] ?? condition?.value ?? null
  return (
    <SelectBox>
      <Select
        nullable
        aria-label={label}
        placeholder={word('all')}
        options={valueCounts ? countOptions(options, valueCounts, chosen) : options}
        getDisplayValue={getDisplayValue}
        value={chosen}
        onChange={(value) => setValue(value === null ? undefined : { values: [value] })}
      />
    </SelectBox>
  )
}
