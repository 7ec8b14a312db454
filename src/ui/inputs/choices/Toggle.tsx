import styled from '@emotion/styled'
import { type ReactNode, useId, useState } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { useFormContext } from '@/ui/forms/engine/context'
import { useRegisteredField } from '@/ui/forms/engine/useField'
import { useFormControl } from '@/ui/forms/engine/useFormControl'
import { useFieldLabel } from '@/ui/forms/FormField'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { touchMedia } from '@/ui/layout/breakpoints'
import { Tooltip, type TooltipProps } from '@/ui/overlays/Tooltip'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Text } from '@/ui/primitives/text/Text'
import { ownProps, readableColor, space } from '@/ui/theme/styles'
import { ToggleSwitch } from './ToggleSwitch'

interface ToggleProps {
  name?: string
  isChecked?: boolean | null
  onChange?: (isChecked: boolean) => void
  /** By default a controlled toggle is called as the attribute of its name; in a field, the field's label is. */
  label?: ReactNode
  labelIcon?: IconName
  labelIconColor?: ThemeColorName
  /** After the label. */
  children?: ReactNode
  isDisabled?: boolean
  isLoading?: boolean
  /** Shows below the toggle while the value is true. */
  subContent?: ReactNode
  hideLabel?: boolean
  /** Draws true as off. */
  invertValue?: boolean
  color?: ThemeColorName
  tooltip?: Omit<TooltipProps, 'trigger'>
  count?: number
}

/** Yes or no. */
export function Toggle(props: ToggleProps) {
  const { isDisabled, isLoading, subContent, invertValue, color, tooltip } = props
  const control = useFormControl<boolean>({
    name: props.name,
    value: props.isChecked,
    onChange: props.onChange,
  })
  const label = useFieldLabel({ name: control.name, label: props.label })
  // what the platform says of it stands at the foot of the form, with this name
  useRegisteredField(
    useFormContext(),
    props.name && !control.name ? control.path : undefined,
    typeof label === 'string' ? label : undefined,
  )
  const [isHovered, setIsHovered] = useState(false)
  const labelId = useId()
  const isClickable = !isDisabled && !isLoading
  const value = Boolean(control.value)
  const showsLabel =
    !props.hideLabel && (Boolean(label) || Boolean(props.children) || props.count !== undefined)
  const ownName = showsLabel && label ? { 'aria-labelledby': labelId } : {}

  const toggle = (
    <Row
      isClickable={isClickable}
      onPointerEnter={() => setIsHovered(true)}
      onPointerLeave={() => setIsHovered(false)}
    >
      <SwitchSlot>
        <ToggleSwitch
          aria-label={typeof label === 'string' ? label : undefined}
          {...control.inputAttributes}
          {...ownName}
          color={color}
          hover={isHovered && isClickable}
          checked={invertValue ? !value : value}
          disabled={isDisabled}
          // still there while loading, so that it keeps the focus
          aria-disabled={isLoading}
          style={isLoading ? { opacity: 0 } : undefined}
          onChange={() => isClickable && control.onChange(!value)}
        />
        {isLoading && <Spinner icon="circle-notch" size="lg" color="muted" spin />}
      </SwitchSlot>
      {showsLabel && <ToggleLabel {...props} id={labelId} label={label} />}
    </Row>
  )

  return (
    <Column>
      {tooltip ? <Tooltip closeOnClick={false} {...tooltip} trigger={toggle} /> : toggle}
      {value && subContent && <SubContent>{subContent}</SubContent>}
    </Column>
  )
}

function ToggleLabel(props: ToggleProps & { id: string }) {
  const { id, label, labelIcon, labelIconColor = 'muted', isDisabled, tooltip, count, children } = props
  return (
    <LabelText isMuted={isDisabled}>
      {labelIcon && <IconGlyph icon={labelIcon} color={labelIconColor} fixedWidth />}
      <Text id={id} hasTooltip={Boolean(tooltip)}>
        {typeof label === 'string' ? <Markdown source={label} inline /> : label}
      </Text>
      {children}
      {count !== undefined && (
        <Text muted fontSize={1}>
          ({count})
        </Text>
      )}
    </LabelText>
  )
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  align-items: flex-start;
  gap: ${space(2)};
  min-width: 0;
`

const Row = styled('label', ownProps())<{ isClickable: boolean }>`
  display: flex;
  align-items: flex-start;
  gap: ${space(2)};
  min-width: 0;
  cursor: ${({ isClickable }) => (isClickable ? 'pointer' : 'not-allowed')};

  ${touchMedia} {
    min-height: 44px;
    padding: ${space(2, 0)};
  }
`

const SwitchSlot = styled.span`
  position: relative;
  flex: none;
  display: inline-flex;
`

const Spinner = styled(IconGlyph)`
  position: absolute;
  inset: 0;
  margin: auto;
`

const LabelText = styled('span', ownProps())<{ isMuted?: boolean }>`
  display: flex;
  align-items: baseline;
  gap: ${space(1)};
  min-width: 0;
  /* as high as the switch */
  line-height: 1.6em;
  color: ${({ isMuted, theme }) => (isMuted ? readableColor('muted')({ theme }) : 'inherit')};
  user-select: none;

  /* with large letters */
  @container (max-width: 14rem) {
    overflow-wrap: anywhere;
  }
`

const SubContent = styled.div`
  align-self: stretch;
  padding-left: 1.8rem;
`
