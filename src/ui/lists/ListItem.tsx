import styled from '@emotion/styled'
import { memo, type ReactElement, type ReactNode, useContext, useId } from 'react'
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { compact, toArray } from '@/core/util/lists'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { ActionButton } from '../actions/ActionButton'
import { ActionIconButton } from '../actions/ActionIconButton'
import type { Action } from '../actions/action'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { type ClickTarget, useClickHandler } from '../keyboard/useClickHandler'
import { hoverMedia } from '../layout/breakpoints'
import { Avatar } from '../primitives/Avatar'
import { useSelectionContext } from '../selection/context'
import type { SelectionKey } from '../selection/selectionRules'
import { useSelectionItem } from '../selection/useSelectionItem'
import {
  type ColorValue,
  colorAlpha,
  contrastColor,
  fontSize,
  ownProps,
  radius,
  readableColor,
  shadow,
  space,
  surfaceBackground,
  type Themed,
  themeColor,
  visibleColor,
} from '../theme/styles'
import { ListContext } from './context'
import { type MetaEntry, MetaList } from './MetaList'
import { RowTarget } from './RowTarget'

/** How a row takes part in the selection: with a column of its own, as a whole, or not at all. */
type ListItemSelectionMode = 'Divided' | 'WholeItem' | 'Disabled'

export interface ListItemProps extends Omit<ClickTarget, 'disabled' | 'openLinkInNewTab'> {
  /** A list draws each entry on its own line. */
  title?: ReactNode | readonly ReactNode[]
  subTitle?: ReactNode | readonly ReactNode[]
  /** Reads texts in the title and sub-title as markdown. */
  markdown?: boolean
  /** A small line above the title. */
  label?: ReactNode
  showIconInLabel?: boolean
  meta?: readonly MetaEntry[]
  belowMeta?: ReactNode
  /** Above the title, on the left. */
  labels?: readonly MetaEntry[]
  /** Above the title, on the right. */
  tags?: readonly MetaEntry[]
  avatar?: User
  icon?: IconName | ReactElement
  color?: ColorValue
  isLoading?: boolean
  body?: ReactNode
  children?: ReactNode
  /** After the row, outside it. */
  banner?: ReactNode
  /** Of a bar on the left edge. */
  accentColor?: ColorValue
  /** A row of totals. */
  variant?: 'Sum'
  muted?: boolean
  unread?: boolean
  isHidden?: boolean
  /** Icons at the right end. */
  actions?: readonly Action[]
  onEdit?: Action['onAction']
  onDelete?: Action['onAction']
  /** What the actions apply to. */
  actionContext?: unknown
  /** Buttons under the texts. */
  buttonActions?: readonly Action[]
  /** A row without one takes no part in the selection. */
  selectionKey?: SelectionKey
  selectionColor?: ColorValue
  selectionDisabled?: boolean
  isSelected?: boolean
  isActive?: boolean
  /** Drawn on the surface of odd rows. */
  odd?: boolean
}

/** One rich row of a list. */
export const ListItem = memo(function ListItem(props: ListItemProps) {
  return props.isHidden ? null : <ShownItem {...props} />
})

const keyOfNone = '-1'

function useRowSelection({ selectionKey, selectionDisabled, isSelected }: ListItemProps) {
  const isInSelection = useSelectionContext() !== null
  const hasCheckColumn = useContext(ListContext)?.enableSelection ?? false
  const item = useSelectionItem(selectionKey ?? keyOfNone, { optional: true })
  const canSelect = selectionKey !== undefined && !selectionDisabled && isInSelection
  return {
    hasCheckColumn,
    canSelect,
    isSelected: Boolean(isSelected || (selectionKey !== undefined && item.isSelected)),
    onClick: canSelect ? item.pointerEventHandlers.onClick : undefined,
  }
}

function ShownItem(props: ListItemProps) {
  const { selectionColor = 'primary', href, linkTo, onClick, openLinkInNewWindow, keyboardShortcut } = props
  const textsId = useId()
  const handleClick = useClickHandler({ onClick, href, linkTo, openLinkInNewWindow, keyboardShortcut })
  const selection = useRowSelection(props)
  const { hasCheckColumn, isSelected } = selection
  const selectionMode: ListItemSelectionMode =
    !selection.canSelect || !hasCheckColumn ? 'Disabled' : handleClick ? 'Divided' : 'WholeItem'
  const look = { selectionMode, selectionColor, isSelected }

  return (
    <Item role="listitem" isOdd={props.odd}>
      <Line
        isActive={props.isActive}
        isSum={props.variant === 'Sum'}
        isMuted={props.muted}
        hasCheckColumn={hasCheckColumn}
        aria-current={props.isActive || undefined}
        {...look}
      >
        {props.accentColor && <AccentBar color={props.accentColor} />}
        {hasCheckColumn && (
          <CheckColumn
            type="button"
            role="checkbox"
            aria-checked={isSelected}
            aria-labelledby={textsId}
            disabled={!selection.canSelect}
            onClick={selection.onClick}
            data-row-control="select"
            {...look}
          >
            <IconGlyph icon="check-square" />
          </CheckColumn>
        )}
        <RowTarget
          labelId={textsId}
          onClick={handleClick}
          onSelect={selection.onClick}
          isSelected={isSelected}
          hasOwnSelectControl={hasCheckColumn}
          address={onClick ? undefined : (linkTo ?? href)}
        >
          <ItemMark {...props} />
          <ItemTexts {...props} id={textsId} />
        </RowTarget>
        {props.unread && <UnreadMark />}
        {(linkTo || onClick) && (
          <EndMark color="muted">
            <IconGlyph icon="chevron-right" />
          </EndMark>
        )}
        {(props.actions?.length || props.onEdit || props.onDelete) && <ItemActions {...props} id={textsId} />}
      </Line>
      {props.banner}
    </Item>
  )
}

function ItemMark({ avatar, icon, color = 'muted', isLoading, showIconInLabel }: ListItemProps) {
  return (
    <>
      {avatar && <Avatar user={avatar} size="small" />}
      {(icon || isLoading) && !showIconInLabel && (
        <IconSquare color={color}>
          <ItemIcon icon={icon} isLoading={isLoading} />
        </IconSquare>
      )}
    </>
  )
}

function ItemIcon({ icon, isLoading }: Pick<ListItemProps, 'icon' | 'isLoading'>) {
  if (isLoading) return <IconGlyph icon="circle-notch" spin />
  return typeof icon === 'string' ? <IconGlyph icon={icon} /> : icon
}

function ItemTexts({ id, ...props }: ListItemProps & { id: string }) {
  const { title, subTitle, label, labels, tags, markdown, showIconInLabel } = props
  return (
    <Texts>
      <Headline id={id}>
        {(labels || tags) && (
          <TopLine>
            <MetaList items={labels} color="secondary" />
            <MetaList items={tags} />
          </TopLine>
        )}
        {(label || showIconInLabel) && (
          <LabelLine>
            {showIconInLabel && <ItemIcon {...props} />}
            {label}
          </LabelLine>
        )}
        <Lines content={subTitle} markdown={markdown} Line={SubTitle} />
        <Lines content={title} markdown={markdown} Line={subTitle ? TitleUnderSubTitle : Title} />
      </Headline>
      {props.body}
      {props.children}
      {props.meta && <MetaList items={props.meta} />}
      {props.belowMeta}
      {props.buttonActions && (
        <ButtonRow>
          {props.buttonActions.map((action, index) => (
            <ActionButton
              key={action.key ?? index}
              action={action}
              context={props.actionContext}
              aria-describedby={id}
              size="small"
            />
          ))}
        </ButtonRow>
      )}
    </Texts>
  )
}

interface LinesProps {
  content: ListItemProps['title']
  markdown?: boolean
  Line: typeof Title
}

const Lines = ({ content, markdown, Line }: LinesProps) =>
  compact(toArray(content)).map((entry, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the lines have nothing but their order
    <Line key={index} className="row-title">
      {markdown && typeof entry === 'string' ? <Markdown inline source={entry} /> : entry}
    </Line>
  ))

function UnreadMark() {
  const { word } = useI18n()
  return (
    <EndMark color="primary">
      <IconGlyph icon="circle-small" size="2x" title={word('unread')} />
    </EndMark>
  )
}

function ItemActions({ id, actions = [], onEdit, onDelete, actionContext }: ListItemProps & { id: string }) {
  const { word } = useI18n()
  const all: Action[] = [...actions]
  if (onEdit) {
    all.push({ key: 'edit', title: word('edit'), variant: 'primary', icon: 'pencil', onAction: onEdit })
  }
  if (onDelete) {
    all.push({ key: 'delete', title: word('delete'), variant: 'danger', icon: 'trash', onAction: onDelete })
  }
  return (
    <ActionColumn>
      {all.map((action, index) => (
        <ActionIconButton
          key={action.key ?? index}
          action={action}
          context={actionContext}
          aria-describedby={id}
          size="medium"
          muted
        />
      ))}
    </ActionColumn>
  )
}

const Item = styled('div', ownProps())<{ isOdd?: boolean }>`
  break-inside: avoid;
  ${({ isOdd, theme }) => isOdd && `background: ${surfaceBackground('ListItemOdd')({ theme })};`}
`

interface SelectionLook {
  selectionMode: ListItemSelectionMode
  selectionColor: ColorValue
  isSelected: boolean
}

interface LineLook extends SelectionLook {
  isActive?: boolean
  isSum?: boolean
  isMuted?: boolean
  hasCheckColumn: boolean
}

const wholeItemStyle = ({ selectionMode, selectionColor, isSelected, theme }: LineLook & Themed) =>
  selectionMode === 'WholeItem' &&
  `
    user-select: none;

    ${hoverMedia} {
      &:hover {
        cursor: pointer;

        > [role='checkbox'] .icon {
          color: ${(isSelected ? contrastColor : visibleColor)(selectionColor)({ theme })};
        }
      }
    }
  `

const Line = styled('div', ownProps())<LineLook>`
  position: relative;
  display: flex;
  gap: ${space(1)};
  font-size: ${fontSize(2)};
  color: ${({ isMuted, theme }) => readableColor(isMuted ? 'muted' : 'body')({ theme })};
  box-shadow: ${shadow('innerTop')};
  ${({ isSum, theme }) => isSum && `border-top: 2px solid ${themeColor('border')({ theme })};`}
  ${({ isActive, theme }) => isActive && `background: ${colorAlpha('primary', 0.1)({ theme })};`}
  ${({ hasCheckColumn, isSelected, selectionColor, theme }) =>
    isSelected && !hasCheckColumn && `background: ${colorAlpha(selectionColor, 0.1)({ theme })};`}
  ${wholeItemStyle}

  ${hoverMedia} {
    &:hover {
      color: ${themeColor('body')};
    }
  }
`

const AccentBar = styled('span', ownProps('color'))<{ color: ColorValue }>`
  position: absolute;
  inset: 0 auto 0 0;
  width: 2px;
  background: ${({ color, theme }) => themeColor(color)({ theme })};
`

const checkColors = ({ selectionColor, isSelected, theme }: SelectionLook & Themed) => {
  const background = (alpha: number) => `background: ${colorAlpha(selectionColor, alpha)({ theme })};`
  const contrast = `color: ${contrastColor(selectionColor)({ theme })};`
  return `
    ${background(isSelected ? 0.9 : 0.025)}
    ${isSelected ? contrast : `color: ${colorAlpha(selectionColor, 0.3)({ theme })};`}

    ${hoverMedia} {
      &:hover:not(:disabled) {
        ${background(isSelected ? 1 : 0.5)}
        ${contrast}
      }
    }
  `
}

const CheckColumn = styled('button', ownProps('color'))<SelectionLook>`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: center;
  /* with large letters the texts need the place */
  min-width: min(2.75rem, 15vw);
  border: none;
  cursor: pointer;
  ${checkColors}

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }

  &:disabled {
    background: none;
    color: ${readableColor('muted')};
    opacity: 0.3;
    cursor: default;
  }

  /* its colours tell nothing there */
  @media (forced-colors: active) {
    border: 1px solid;

    &[aria-checked='false'] > .icon {
      visibility: hidden;
    }
  }
`

const IconSquare = styled('span', ownProps('color'))<{ color: ColorValue }>`
  flex: none;
  align-self: flex-start;
  display: flex;
  justify-content: center;
  width: 2.6rem;
  padding: ${space(2)};
  border-radius: ${radius()};
  font-size: ${fontSize(3)};
  color: ${({ color, theme }) => readableColor(color)({ theme })};
  background: ${({ color, theme }) => colorAlpha(color, 0.1)({ theme })};
`

const Texts = styled.div`
  flex: 1 1 7rem;
  display: flex;
  flex-direction: column;
  align-items: flex-start;
  justify-content: center;
  gap: ${space(1)};
  min-width: 0;
`

const Headline = styled.div`
  align-self: stretch;
  display: flex;
  flex-direction: column;
  overflow-wrap: anywhere;

  &:empty {
    display: none;
  }
`

/** The tags stay at its end when the labels take two lines, and go below them where large letters leave no room. */
const TopLine = styled.div`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(0, 3)};
  font-size: ${fontSize(1)};

  > :first-child {
    flex: 1 1 7rem;
  }

  > :last-child:not(:first-child) {
    flex: none;
    max-width: 60%;
  }
`

const LabelLine = styled.div`
  display: flex;
  align-items: baseline;
  gap: ${space(1)};
  font-size: ${fontSize(1)};
  color: ${readableColor('muted')};
`

const SubTitle = styled.div`
  font-size: ${fontSize(2)};
  color: ${readableColor('muted')};
`

const Title = styled.div`
  font-size: ${fontSize(2)};
`

const TitleUnderSubTitle = styled.div`
  font-size: ${fontSize(3)};
`

const ButtonRow = styled.div`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(2)};
`

const EndMark = styled('span', ownProps('color'))<{ color: ColorValue }>`
  flex: none;
  align-self: center;
  padding-right: ${space(2)};
  color: ${({ color, theme }) => readableColor(color)({ theme })};
`

const ActionColumn = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  padding-right: ${space(2)};
`
