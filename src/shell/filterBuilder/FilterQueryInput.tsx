import styled from '@emotion/styled'
import type { FilterQuery } from '@/core/filter/query'
import type { FilterOption } from '@/domain/filters/option'
import type { FilterSettings } from '@/domain/filters/useFilterOptions'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { FilterQueryEditor } from './FilterQueryEditor'

interface FilterQueryInputProps extends FormControlProps<FilterQuery> {
  /** The model whose records are filtered. */
  type: string
  /** Fields that are not offered. */
  exceptKeys?: readonly string[]
  settings?: FilterSettings
  /** In place of the usual fields of the model. */
  filterOptions?: readonly FilterOption[]
  /** Whoever uses the filter later fills in what a condition leaves open. */
  isCompletedLater?: boolean
}

const emptyFilter: FilterQuery = { q: [], logic: 'And' }

/** A filter that is stored: conditions joined by And or Or, with groups in groups. */
export function FilterQueryInput(props: FilterQueryInputProps) {
  const { type, exceptKeys, settings, filterOptions, isCompletedLater, ...control } = props
  const { value, onChange, groupAttributes } = useFormControl(control)
  return (
    <FilterProvider type={type} exceptKeys={exceptKeys} settings={settings} filterOptions={filterOptions}>
      <FullWidth role="group" {...groupAttributes}>
        <FilterQueryEditor
          value={value?.q ? value : emptyFilter}
          onChange={onChange}
          isCompletedLater={isCompletedLater}
        />
      </FullWidth>
    </FilterProvider>
  )
}

const FullWidth = styled.div`
  width: 100%;
`
