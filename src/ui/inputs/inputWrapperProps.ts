import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { FormControlProps } from '../forms/engine/useFormControl'
import type { IconName } from '../icons/iconNames'

/** What the frame around an input shows. */
export interface InputWrapperProps {
  beginLabel?: ReactNode
  beginLabelColor?: ThemeColorName
  endLabel?: ReactNode
  endLabelColor?: ThemeColorName
  icon?: IconName
  iconColor?: ThemeColorName
  /** Shows the search icon, unless there is another. */
  search?: boolean
  /** Draws the focus of an editor that the browser doesn't know to have it. */
  hasFocus?: boolean
  isLoading?: boolean
  /** Marks the value as right or wrong. */
  isValid?: boolean
  /** Marks the value as wrong, and says why. */
  errorTooltip?: ReactNode
  readOnly?: boolean
  square?: boolean
  /** No frame at all. */
  transparent?: boolean
  /** In pixels or as a CSS length. */
  width?: number | string
}

const controlPropNames = ['value', 'onChange', 'transformValue', 'name'] as const

const wrapperPropNames = [
  'beginLabel',
  'beginLabelColor',
  'endLabel',
  'endLabelColor',
  'icon',
  'iconColor',
  'search',
  'hasFocus',
  'isLoading',
  'isValid',
  'errorTooltip',
  'readOnly',
  'square',
  'transparent',
  'width',
] as const satisfies readonly (keyof InputWrapperProps)[]

type ControlPropName = keyof FormControlProps<unknown>

type SplitProps<Props> = [
  control: Pick<Props, Extract<keyof Props, ControlPropName>>,
  wrapper: InputWrapperProps,
  rest: Omit<Props, ControlPropName | keyof InputWrapperProps>,
]

/** Parts an input's props into those of its value, of the frame around it, and of the element itself. */
export function splitInputProps<Props extends InputWrapperProps>(props: Props): SplitProps<Props> {
  const take = (names: readonly string[], wanted: boolean) =>
    Object.fromEntries(Object.entries(props).filter(([name]) => names.includes(name) === wanted))
  return [
    take(controlPropNames, true),
    take(wrapperPropNames, true),
    take([...controlPropNames, ...wrapperPropNames], false),
  ] as SplitProps<Props>
}
