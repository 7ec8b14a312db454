import styled from '@emotion/styled'
import { type ReactNode, useContext, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { compact } from '@/core/util/lists'
import { Heading, type HeadingProps } from '@/ui/primitives/text/Heading'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import type { Action } from '../actions/action'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { useKeyboardShortcut } from '../keyboard/useKeyboardShortcut'
import { veryLowMedia } from '../layout/breakpoints'
import { ownProps, type SpaceProps, spaceProp } from '../theme/styles'
import { BackendTriggerContext } from './backendTrigger'
import { ModalLabelContext, useModalClose } from './modalClose'

export interface WindowSectionProps extends Pick<SpaceProps, 'padding'> {
  title?: ReactNode
  icon?: IconName
  iconColor?: ThemeColorName
  titleColor?: ThemeColorName
  info?: HeadingProps['info']
  actions?: readonly Action[]
  /** A click on the heading hides and shows the rest. */
  collapsible?: boolean
  startCollapsed?: boolean
  withApiUrlEasterEgg?: boolean
  /** The window's title; in a modal it also closes that. */
  header?: boolean
  footer?: boolean
  /** The section's share of the free height, or a CSS flex value. */
  flex?: number | string
  /** Takes the free height and scrolls. */
  scroll?: boolean
  children?: ReactNode
}

/** One titled part of a window. */
export function WindowSection({
  title,
  icon,
  iconColor,
  titleColor = 'primary',
  info,
  actions: ownActions = [],
  collapsible = false,
  startCollapsed = false,
  withApiUrlEasterEgg = false,
  header = false,
  footer = false,
  children,
  ...box
}: WindowSectionProps) {
  const [isCollapsed, setIsCollapsed] = useState(collapsible && startCollapsed)
  const closeAction = useCloseAction(header)
  const actions = compact([...ownActions, closeAction])
  const { titleId } = useContext(ModalLabelContext)
  const BackendTrigger = useContext(BackendTriggerContext)

  return (
    <Section as={header ? 'header' : footer ? 'footer' : 'section'} {...box}>
      {(title || actions.length > 0) && (
        <TitleLine hasActions={actions.length > 0}>
          <Heading
            id={header ? titleId : undefined}
            element="h3"
            color={titleColor}
            icon={icon}
            iconColor={iconColor}
            info={info}
            actions={actions}
            margin={header || isCollapsed ? 0 : [0, 0, 2]}
            {...(collapsible && {
              onClick: () => setIsCollapsed(!isCollapsed),
              'aria-expanded': !isCollapsed,
              rightIcon: (
                <Turning isTurned={isCollapsed}>
                  <IconGlyph icon="chevron-down" />
                </Turning>
              ),
            })}
          >
            {withApiUrlEasterEgg ? <BackendTrigger>{title}</BackendTrigger> : title}
          </Heading>
        </TitleLine>
      )}
      {!isCollapsed && <BelowHeading hasHeading={Boolean(title)}>{children}</BelowHeading>}
    </Section>
  )
}

/** Closes the modal around a header; Escape does the same, except for someone who is typing. */
function useCloseAction(isHeader: boolean): Action | undefined {
  const { word } = useI18n()
  const modal = useModalClose()
  useKeyboardShortcut('escape', () => modal?.close(), {
    disabled: !isHeader || !modal || modal.closesOnEscape,
  })
  if (!isHeader || !modal) return
  return {
    key: 'close-modal',
    icon: 'close',
    variant: 'muted',
    title: word('close'),
    onAction: () => modal.close(),
  }
}

type BoxProps = Pick<WindowSectionProps, 'padding' | 'flex' | 'scroll'>

const share = ({ flex }: BoxProps) => (typeof flex === 'number' ? `${flex} ${flex} 0` : flex)

const Section = styled('section', ownProps('scroll'))<BoxProps>`
  flex: none;
  padding: ${spaceProp('padding', [2, 3, 3])};
  ${(props) =>
    props.flex !== undefined &&
    `flex: ${share(props)}; display: flex; flex-direction: column; min-height: 0; overflow: hidden;`}
  ${({ scroll }) =>
    scroll &&
    `flex: 1 1 auto;
    min-height: 0;
    overflow: auto;

    /* the buttons scroll along, where they would leave it no room */
    ${veryLowMedia} {
      &:has(+ footer) {
        flex: none;
        overflow: visible;
      }
    }`}
`

/** Actions stand at the far end. */
const TitleLine = styled('div', ownProps())<{ hasActions: boolean }>`
  ${({ hasActions }) =>
    hasActions &&
    `> div > :last-child {
      margin-left: auto;

      ${veryLowMedia} {
        align-self: flex-start;
      }
    }`}
`

const Turning = styled('span', ownProps())<{ isTurned: boolean }>`
  transform: ${({ isTurned }) => (isTurned ? 'rotate(-90deg)' : 'none')};
  transition: transform 150ms ease-out;
`
