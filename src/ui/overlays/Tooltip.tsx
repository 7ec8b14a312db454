import styled from '@emotion/styled'
import {
  type CSSProperties,
  type FocusEvent,
  type MouseEvent,
  type PointerEvent,
  type ReactNode,
  useId,
  useState,
} from 'react'
import type { User } from '@/core/auth/user'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import type { IconName } from '../icons/iconNames'
import { useKeyboardShortcut } from '../keyboard/useKeyboardShortcut'
import { isTouchDevice, useTouchOrSmallScreenCheck } from '../layout/breakpoints'
import { Avatar } from '../primitives/Avatar'
import {
  borderLine,
  fontSize,
  ownProps,
  popoverBackground,
  radius,
  type SpaceValue,
  shadow,
  space,
  spaceProp,
  themeColor,
} from '../theme/styles'
import { AnchoredLayer } from './AnchoredLayer'
import type { TooltipPlacement } from './placement'
import { useControlAttributes } from './useControlAttributes'

export interface TooltipProps {
  /** The element that opens it. */
  trigger: ReactNode
  triggerStyle?: CSSProperties
  title?: ReactNode
  label?: ReactNode
  children?: ReactNode
  color?: ThemeColorName
  /** Of the title. */
  icon?: IconName
  avatar?: User
  padding?: SpaceValue
  wide?: boolean
  /** With both, a click keeps what the mouse has opened, so that a link in it can be followed. */
  triggerType?: 'hover' | 'click' | 'both'
  /** Pixels between the trigger and the tooltip. */
  triggerOffset?: number
  /** With the mouse: closes when a button is released on the trigger. */
  closeOnClick?: boolean
  placement?: TooltipPlacement
}

/** Explains an element: on hover and focus, or on a tap where nothing hovers. */
export function Tooltip({
  trigger,
  triggerStyle,
  triggerType = 'hover',
  closeOnClick = true,
  ...layer
}: TooltipProps) {
  // tables hold hundreds of closed tooltips: all that only an open one needs waits until then
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  const [isPressed, setIsPressed] = useState(false)
  const isKept = isPressed && triggerType === 'both'
  const isTouchOrSmall = useTouchOrSmallScreenCheck()
  const opensByClick = () => triggerType === 'click' || isTouchOrSmall() || isTouchDevice()

  function close() {
    setAnchor(null)
    setIsPressed(false)
  }

  function handleClick({ currentTarget, target }: MouseEvent<HTMLElement>) {
    // a label hands its click on to its input, which would close what it has just opened
    const isHandedOn = target instanceof HTMLInputElement && target.closest('label')
    if (isHandedOn || !(triggerType === 'both' || opensByClick())) return
    if (triggerType === 'both' ? isKept : anchor) return close()
    setAnchor(currentTarget)
    setIsPressed(true)
  }

  function handlePointerEnter({ currentTarget }: PointerEvent<HTMLElement>) {
    if (!opensByClick()) setAnchor(currentTarget)
  }

  function handleFocus({ currentTarget, target }: FocusEvent<HTMLElement>) {
    if (!opensByClick() && target.matches(':focus-visible')) setAnchor(currentTarget)
  }

  const closeHovered = () => !isKept && !opensByClick() && close()

  return (
    <>
      <TooltipTrigger
        data-explained
        style={triggerStyle}
        onClick={handleClick}
        onPointerEnter={handlePointerEnter}
        onPointerLeave={closeHovered}
        onMouseUp={closeOnClick ? closeHovered : undefined}
        onFocus={handleFocus}
        onBlur={closeHovered}
      >
        {trigger}
      </TooltipTrigger>
      {anchor && (
        <OpenTooltip
          {...layer}
          anchor={anchor}
          onClose={close}
          isHint={triggerType !== 'click' && !isKept}
          takesFocus={isKept}
          isTold={isPressed && !isKept}
        />
      )}
    </>
  )
}

interface OpenTooltipProps extends Pick<TooltipProps, 'triggerOffset' | 'placement'>, TooltipContentProps {
  anchor: HTMLElement
  onClose: () => void
  isHint: boolean
  takesFocus: boolean
  /** Read aloud by itself: the focus was on the trigger already. */
  isTold: boolean
}

function OpenTooltip({
  anchor,
  onClose,
  isHint,
  takesFocus,
  isTold,
  triggerOffset = 8,
  placement = 'top-center',
  ...content
}: OpenTooltipProps) {
  const id = useId()
  useControlAttributes(anchor, { 'aria-describedby': id })
  useKeyboardShortcut('escape', onClose, { allowInInputs: true })
  return (
    <AnchoredLayer
      isOpen
      anchor={anchor}
      onClose={onClose}
      placement={placement}
      anchorOffset={triggerOffset}
      showArrow
      isHint={isHint}
      keepFocus={!takesFocus}
      id={id}
      role="tooltip"
    >
      <div role={isTold ? 'status' : undefined}>
        <TooltipContent {...content} />
      </div>
    </AnchoredLayer>
  )
}

type TooltipContentProps = Pick<
  TooltipProps,
  'title' | 'label' | 'children' | 'color' | 'icon' | 'avatar' | 'padding' | 'wide'
>

const TooltipContent = ({
  title,
  label,
  children,
  color = 'secondary',
  icon,
  avatar,
  padding,
  wide,
}: TooltipContentProps) => (
  <Card padding={padding} wide={wide}>
    {avatar && <Avatar user={avatar} />}
    <Texts>
      {title && (
        <PlainHeading element="h4" color={color} icon={icon}>
          {title}
        </PlainHeading>
      )}
      {label}
      {children}
    </Texts>
  </Card>
)

const TooltipTrigger = styled.span`
  display: inline-flex;
  align-items: center;
  max-width: 100%;
`

const Card = styled('div', ownProps())<{ padding?: SpaceValue; wide?: boolean }>`
  display: flex;
  gap: ${space(2)};
  max-width: min(${({ wide }) => (wide ? 40 : 24)}rem, 100vw - 1rem);
  padding: ${spaceProp('padding', 3)};
  border: ${borderLine};
  border-radius: ${radius()};
  background: ${popoverBackground};
  box-shadow: ${shadow()};
  color: ${themeColor('body')};
  font-size: ${fontSize(1)};
  overflow-wrap: anywhere;
`

const Texts = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  min-width: 0;
`
