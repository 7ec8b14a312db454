/*
 * Edits conditions that hold a list of values, with a toggle between IN and NOT IN and a select
 * that takes several values. Both editors give their select the same props from toSelectProps, so
 * a choice ends up in the condition's values. Every change passes on a copy of the whole
 * condition, which leaves its other fields as they were.
 */
import { isEnumDefinition } from '@/core/enums/registry'
import type { FilterOperator } from '@/core/filter/query'
import { useLocale } from '@/core/i18n/locale'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { listTextOptions, nameGoneValue } from '@/shell/dataviews/filterEditors/valueOptions'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { Select } from '@/ui/select/Select'
import { OperatorToggle } from '../OperatorToggle'
import { useOperatorOptions, type ValueEditorProps } from './valueEditor'

const operators: FilterOperator[] = ['IN', 'NOT IN']

function ListOperatorToggle({ option, item, onChange }: ValueEditorProps) {
  const options = useOperatorOptions(option.type, operators)
  return (
    <OperatorToggle
      options={options}
      value={item.operator}
      onChange={(operator) => onChange({ ...item, operator })}
    />
  )
}

/**
 * A condition without values shows as an empty choice. What the select reports replaces the whole
 * list, so it has to be the full selection and not just the value that changed.
 */
const toSelectProps = ({ option, item, onChange }: ValueEditorProps) => ({
  multiple: true,
  'aria-label': option.label,
  value: item.values ?? [],
  onChange: (values: unknown[]) => onChange({ ...item, values }),
})

export function ArrayFilterEditor(props: ValueEditorProps) {
  // Either an enum definition or a plain list; a field without options gets a select with nothing
  // to choose.
  const { options } = props.option
  const { locale } = useLocale()
  const select = toSelectProps(props)
  return (
    <>
      <ListOperatorToggle {...props} />
      {isEnumDefinition(options) ? (
        <EnumSelect {...select} enumeration={options} getDisplayValue={nameGoneValue} />
      ) : (
        <Select
          {...select}
          getDisplayValue={nameGoneValue}
          options={listTextOptions(options ?? [], locale)}
        />
      )}
    </>
  )
}

/**
 * Without a resource there is nothing to select from, and only the toggle shows.
 */
export const ModelIdFilterEditor = (props: ValueEditorProps) => (
  <>
    <ListOperatorToggle {...props} />
    {props.option.resource && (
      <ResourceSelect {...toSelectProps(props)} resource={props.option.resource} withArchived />
    )}
  </>
)
