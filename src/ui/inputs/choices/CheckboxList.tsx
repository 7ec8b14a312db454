import styled from '@emotion/styled'
import { memo, type ReactNode, useCallback, useEffect, useLayoutEffect, useRef } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import type { IconName } from '@/ui/icons/iconNames'
import { ownProps, space } from '@/ui/theme/styles'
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

  const latest = useRef({ options, values, onChange })
  useLayoutEffect(() => {
    latest.current = { options, values, onChange }
  })
  const choose = useCallback((index: number, isChecked: boolean) => {
    const { options, values, onChange } = latest.current
    const option = options[index]
    if (!option) return
    const others = values.filter((each) => each !== option.value)
    onChange(isChecked ? [...others, option.value] : others)
  }, [])

  return (
    <Switches role="group" {...groupAttributes} wrap={wrap} columns={grid === true ? 2 : Number(grid ?? 0)}>
      {options.map((option, index) => (
        <OptionToggle
          key={option.key ?? String(option.value)}
          option={option}
          index={index}
          markdown={markdown}
          isChecked={values.includes(option.value)}
          onChoose={choose}
        />
      ))}
    </Switches>
  )
}

interface OptionToggleProps {
  option: CheckboxOption<unknown>
  index: number
  markdown: boolean
  isChecked: boolean
  onChoose: (index: number, isChecked: boolean) => void
}

/** Of hundreds only the one that changes is drawn again. */
const OptionToggle = memo(function OptionToggle(props: OptionToggleProps) {
  const { option, index, markdown, isChecked, onChoose } = props
  const { label, icon, color, isDisabled } = option
  return (
    <Toggle
      label={markdown ? label : <span>{label}</span>}
      labelIcon={icon}
      labelIconColor={color}
      color={color}
      isDisabled={isDisabled}
      isChecked={isChecked}
      onChange={(next) => onChoose(index, next)}
    />
  )
})

const Switches = styled('div', ownProps('wrap'))<{ wrap?: boolean; columns: number }>`
  display: flex;
  flex-flow: ${({ wrap }) => (wrap ? 'row wrap' : 'column')};
  gap: ${({ wrap, theme }) => space(2, wrap ? 4 : 2)({ theme })};
  min-width: 0;
  ${({ columns }) => columns > 0 && `display: grid; grid-template-columns: repeat(${columns}, minmax(0, 1fr));`}
`
