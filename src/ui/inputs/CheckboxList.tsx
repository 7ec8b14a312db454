import styled from '@emotion/styled'
import { type ReactNode, useEffect } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { type FormControlProps, useFormControl } from '../forms/engine/useFormControl'
import type { IconName } from '../icons/iconNames'
import { ownProps, space } from '../theme/styles'
import { Toggle } from './Toggle'

export interface CheckboxOption<Value> {
  /** By default the value as text. */
  key?: string
  value: Value
  label: ReactNode
  icon?: IconName
  color?: ThemeColorName
  isDisabled?: boolean
}

interface CheckboxListProps<Value> extends FormControlProps<Value[]> {
  options: readonly CheckboxOption<Value>[]
  /** Side by side, as many as fit. */
  wrap?: boolean
  /** The number of equal columns; true for two. */
  grid?: number | boolean
  /** Reads the labels as markdown. */
  markdown?: boolean
}

const noValues: never[] = []

/** A choice of several, with a switch for each. */
export function CheckboxList<Value>({
  options,
  wrap,
  grid,
  markdown = true,
  ...controlProps
}: CheckboxListProps<Value>) {
  const { value, onChange, groupAttributes } = useFormControl<Value[]>(controlProps)
  const values = value ?? noValues

  useEffect(() => {
    const offered = values.filter((each) => options.some((option) => option.value === each))
    if (offered.length < values.length) onChange(offered)
  }, [values, options, onChange])

  return (
    <Switches role="group" {...groupAttributes} wrap={wrap} columns={grid === true ? 2 : Number(grid ?? 0)}>
      {options.map(({ key, value: own, label, icon, color, isDisabled }) => (
        <Toggle
          key={key ?? String(own)}
          label={markdown ? label : <span>{label}</span>}
          labelIcon={icon}
          labelIconColor={color}
          color={color}
          isDisabled={isDisabled}
          isChecked={values.includes(own)}
          onChange={(isChecked) => {
            const others = values.filter((each) => each !== own)
            onChange(isChecked ? [...others, own] : others)
          }}
        />
      ))}
    </Switches>
  )
}

const Switches = styled('div', ownProps())<{ wrap?: boolean; columns: number }>`
  display: flex;
  flex-flow: ${({ wrap }) => (wrap ? 'row wrap' : 'column')};
  gap: ${({ wrap, theme }) => space(2, wrap ? 4 : 2)({ theme })};
  min-width: 0;
  ${({ columns }) => columns > 0 && `display: grid; grid-template-columns: repeat(${columns}, minmax(0, 1fr));`}
`
