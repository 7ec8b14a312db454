import styled from '@emotion/styled'
import { type ReactElement, type ReactNode, useContext, useId } from 'react'
import type { User } from '@/core/auth/user'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { compact, toArray } from '@/core/util/lists'
import { ActionButton } from '@/ui/actions/ActionButton'
import { ActionIconButton } from '@/ui/actions/ActionIconButton'
import type { Action } from '@/ui/actions/action'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { ToggleSwitch } from '@/ui/inputs/choices/ToggleSwitch'
import { type ClickHandler, useClickHandler } from '@/ui/keyboard/useClickHandler'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { type MetaEntry, MetaList } from '@/ui/lists/MetaList'
import { RowTarget } from '@/ui/lists/RowTarget'
import { Avatar } from '@/ui/primitives/Avatar'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { type TagDescriptor, Tags } from '@/ui/primitives/Tags'
import { useSelectionContext } from '@/ui/selection/context'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import { useSelectionItem } from '@/ui/selection/useSelectionItem'
import {
  colorAlpha,
  fontSize,
  fontWeight,
  ownProps,
  radius,
  readableColor,
  space,
  subtleBorder,
  type Themed,
  themeColor,
  visibleColor,
} from '@/ui/theme/styles'
import { SelectionCheckbox } from '../table/SelectionCheckbox'
import { CardListContext } from './cardListContext'

export interface CardListItemProps {
  /** A list has each entry on its own line. */
  title?: ReactNode | readonly ReactNode[]
  subTitle?: ReactNode | readonly ReactNode[]
  /** After the title. */
  count?: number
  body?: ReactNode
  icon?: IconName | ReactElement
  color?: ThemeColorName
  avatar?: User | null
  meta?: readonly MetaEntry[]
  /** Shows under the pointer, and always where nothing hovers. */
  hoverMeta?: readonly MetaEntry[]
  labels?: readonly TagDescriptor[]
  tags?: readonly TagDescriptor[]
  warning?: ReactNode
  warningIcon?: IconName
  linkTo?: string
  onClick?: ClickHandler
  /** Icons at the right end. */
  actions?: readonly Action[]
  /** Small buttons under the texts; they show as `hoverMeta` does. */
  buttonActions?: readonly Action[]
  isLoading?: boolean
  isDisabled?: boolean
  /** Shows a switch that the click turns. */
  withCheckbox?: boolean
  isChecked?: boolean
  selectionKey?: SelectionKey
  children?: ReactNode
}

const keyOfNone = '-1'

/** One record, or one choice, as a card. */
export function CardListItem(props: CardListItemProps) {
  const { color = 'primary', linkTo, isDisabled = false, withCheckbox = false } = props
  const textsId = useId()
  const list = useContext(CardListContext)
  const isInSelection = useSelectionContext() !== null
  const item = useSelectionItem(props.selectionKey ?? keyOfNone, { optional: true })
  const handleClick = useClickHandler({ onClick: props.onClick, linkTo, disabled: isDisabled })

  // the card with the totals has no key
  const canSelect =
    props.selectionKey !== undefined && Boolean(list?.enableSelection) && isInSelection && !withCheckbox
  const isSelected = canSelect && item.isSelected
  const opensByTitle = canSelect || withCheckbox
  const address = props.onClick ? undefined : linkTo
  return (
    <Card
      role={list && !list.isInItem ? 'listitem' : undefined}
      color={color}
      isSelected={isSelected}
      data-card
      data-disabled={isDisabled || undefined}
    >
      {withCheckbox && (
        <CheckColumn>
          <ToggleSwitch
            color={color}
            checked={props.isChecked ?? false}
            disabled={isDisabled}
            aria-labelledby={textsId}
            onChange={(event) => handleClick?.(event)}
          />
        </CheckColumn>
      )}
      {canSelect && (
        <CheckButton
          type="button"
          role="checkbox"
          aria-checked={isSelected}
          aria-labelledby={textsId}
          data-row-control="select"
          onClick={item.pointerEventHandlers.onClick}
        >
          <SelectionCheckbox isChecked={isSelected} asRadio={list?.selectionAs === 'radio'} />
        </CheckButton>
      )}
      <RowTarget
        labelId={textsId}
        onClick={opensByTitle ? undefined : handleClick}
        address={address}
        onSelect={canSelect ? item.pointerEventHandlers.onClick : withCheckbox ? handleClick : undefined}
        hasOwnSelectControl={opensByTitle}
      >
        <Mark {...props} color={color} />
        <Texts>
          <Headline
            {...props}
            id={textsId}
            address={address}
            onOpen={opensByTitle ? handleClick : undefined}
          />
          <Details {...props} id={textsId} />
        </Texts>
        <End {...props} id={textsId} isClickable={Boolean(handleClick) && !withCheckbox} />
      </RowTarget>
    </Card>
  )
}

function Mark({ avatar, icon, color, isLoading, isDisabled }: CardListItemProps & { color: ThemeColorName }) {
  if (avatar && !isLoading) return <Avatar user={avatar} />
  if (!icon && !isLoading) return null
  return (
    <IconSquare color={isDisabled ? 'muted' : color}>
      {isLoading ? (
        <IconGlyph icon="circle-notch" spin />
      ) : typeof icon === 'string' ? (
        <IconGlyph icon={icon} />
      ) : (
        icon
      )}
    </IconSquare>
  )
}

interface HeadlineProps extends CardListItemProps {
  id: string
  address: string | undefined
  /** The title opens the card; what is around it does something else. */
  onOpen: ClickHandler | undefined
}

function Headline({ id, labels = [], tags = [], title, subTitle, count, address, onOpen }: HeadlineProps) {
  const titles = compact(toArray(title)).map((line, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the lines have nothing but their order
    <Title key={index} className="row-title">
      {line}
      {index === 0 && count !== undefined && ` (${count})`}
    </Title>
  ))
  return (
    <div id={id}>
      {labels.length + tags.length > 0 && (
        <Tags
          tags={[...labels, ...tags].map((tag) => ({ ...tag, wraps: true }))}
          plain
          fontSize={0}
          margin={[0, 0, 1]}
        />
      )}
      {compact(toArray(subTitle)).map((line, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines have nothing but their order
        <SubTitle key={index}>{line}</SubTitle>
      ))}
      {!onOpen && titles}
      {onOpen &&
        (address ? (
          <TitleLink to={address}>{titles}</TitleLink>
        ) : (
          <TitleButton type="button" onClick={onOpen}>
            {titles}
          </TitleButton>
        ))}
    </div>
  )
}

const Details = ({
  id,
  meta = [],
  body,
  children,
  hoverMeta,
  warning,
  warningIcon = 'exclamation-triangle',
  buttonActions,
}: CardListItemProps & { id: string }) => (
  <>
    {meta.length > 0 && <MetaList items={meta} />}
    {(body || body === 0) && <Body>{body}</Body>}
    {children}
    {hoverMeta && (
      <Revealed>
        <MetaList items={hoverMeta} />
      </Revealed>
    )}
    {warning && (
      <Warning>
        <IconGlyph icon={warningIcon} />
        <span>{warning}</span>
      </Warning>
    )}
    {buttonActions && buttonActions.length > 0 && (
      <Revealed>
        {buttonActions.map((action, index) => (
          <ActionButton key={action.key ?? index} action={action} aria-describedby={id} size="small" plain />
        ))}
      </Revealed>
    )}
  </>
)

interface EndProps extends CardListItemProps {
  id: string
  isClickable: boolean
}

function End({ id, actions = [], isDisabled, isClickable }: EndProps) {
  if (actions.length > 0) {
    return (
      <Actions>
        {actions.map((action, index) => (
          <ActionIconButton
            key={action.key ?? index}
            action={action}
            aria-describedby={id}
            size="large"
            muted
          />
        ))}
      </Actions>
    )
  }
  if (!isDisabled && !isClickable) return null
  return (
    <EndMark>
      <IconGlyph icon={isDisabled ? 'lock' : 'chevron-right'} />
    </EndMark>
  )
}

interface CardLook {
  color: ThemeColorName
  isSelected: boolean
}

const cardBackground = ({ color, isSelected, theme }: CardLook & Themed) =>
  isSelected ? colorAlpha(color, 0.15)({ theme }) : colorAlpha('windowBackground', 0.6)({ theme })

const Card = styled('div', ownProps('color'))<CardLook>`
  display: flex;
  align-items: stretch;
  border: ${subtleBorder};
  border-radius: ${radius()};
  background: ${cardBackground};
  color: ${themeColor('body')};
  font-size: ${fontSize(2)};
  overflow: hidden;

  &[data-disabled] {
    color: ${readableColor('muted')};
  }
`

const CheckColumn = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  padding-left: ${space(3)};
`

const CheckButton = styled.button`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: center;
  width: 2.75rem;
  border: none;
  background: none;
  color: ${readableColor('muted')};
  cursor: pointer;

  &:focus-visible {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -2px;
  }
`

const IconSquare = styled('span', ownProps('color'))<{ color: ThemeColorName }>`
  flex: none;
  align-self: flex-start;
  display: flex;
  align-items: center;
  justify-content: center;
  width: 2.5rem;
  height: 2.5rem;
  border-radius: ${radius()};
  font-size: ${fontSize(3)};
  color: ${({ color, theme }) => readableColor(color, 0.08)({ theme })};
  background: ${({ color, theme }) => colorAlpha(color, 0.08)({ theme })};
`

/** One line stands beside the middle of the icon. */
const Texts = styled.div`
  flex: 1 1 7rem;
  align-self: flex-start;
  display: flex;
  flex-direction: column;
  align-items: flex-start;
  justify-content: center;
  gap: ${space(1)};
  min-width: 0;
  min-height: 2.5rem;
  overflow-wrap: anywhere;

  > * {
    max-width: 100%;
  }
`

const Title = styled.div`
  font-weight: ${fontWeight('bold')};
  text-wrap-style: balance;
`

const SubTitle = styled.div`
  font-size: ${fontSize(1)};
  color: ${readableColor('muted')};
`

const titleTarget = `
  display: block;
  padding: 0;
  border: none;
  background: none;
  font: inherit;
  color: inherit;
  text-align: left;
  text-decoration: none;
  cursor: pointer;

  ${hoverMedia} {
    &:hover {
      text-decoration: underline;
    }
  }
`

const TitleLink = styled(RouterLink)(titleTarget)
const TitleButton = styled.button(titleTarget)

const Body = styled.div`
  color: ${readableColor('muted')};
  text-wrap-style: pretty;
`

const Warning = styled.div`
  display: flex;
  align-items: baseline;
  gap: ${space(1)};
  color: ${readableColor('attention')};
`

/** Keeps quiet until the pointer or the focus is there. */
const Revealed = styled.div`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(1)};
  transition: filter 150ms;

  ${hoverMedia} {
    [data-card]:not(:hover, :focus-within) & {
      /* as easy to read as in colour */
      filter: grayscale(1);
    }
  }
`

const Actions = styled.div`
  flex: none;
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  max-width: 100%;

  /* the texts need the width */
  @container (max-width: 350px) {
    flex-direction: column;
    justify-content: center;
    margin: ${space(0, -3, 0, -2)};
  }
`

const EndMark = styled.span`
  flex: none;
  align-self: center;
  color: ${readableColor('muted')};
  transition: transform 150ms;

  ${hoverMedia} {
    [data-clickable]:hover > & {
      transform: translateX(2px);
    }
  }
`
