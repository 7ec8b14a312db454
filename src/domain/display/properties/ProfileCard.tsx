import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { ActionButton } from '@/ui/actions/ActionButton'
import { ActionIconButton } from '@/ui/actions/ActionIconButton'
import type { Action } from '@/ui/actions/action'
import type { IconName } from '@/ui/icons/iconNames'
import { List, type ListRow } from '@/ui/lists/List'
import { Flex } from '@/ui/primitives/layout/Flex'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { ownProps, radius, space, surfaceBackground } from '@/ui/theme/styles'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { SavedMark } from './SavedMark'

/** Widths in rem. */
const cardSizes = { sm: 12, md: 18, lg: 20, xl: 32 }

interface ProfileCardProps {
  /** As wide as there is room, unless another size is given. */
  size?: keyof typeof cardSizes | 'full'
  title?: ReactNode
  icon?: IconName
  color?: ThemeColorName
  iconColor?: ThemeColorName
  count?: number
  /** Icons beside the title. */
  actions?: readonly Action[]
  /** At the foot of the card. */
  buttons?: readonly Action[]
  properties?: readonly ListRow[]
  isLoading?: boolean
  /** Takes the place of the bar that shows while loading. */
  loadingMessage?: string
  isSaved?: boolean
  children?: ReactNode
}

const keyOf = ({ key, icon }: Action, index: number) => key ?? (typeof icon === 'string' ? icon : index)

/** One subject of a record's page. */
export const ProfileCard = ({
  size = 'full',
  properties,
  buttons,
  children,
  ...header
}: ProfileCardProps) => (
  <Card size={size}>
    {header.isLoading && !header.loadingMessage && <ProgressBar positionAbsolute />}
    <CardHeader {...header} />
    {children}
    {properties && <List items={properties} margin={[0, 0, -2]} />}
    {buttons && (
      <ButtonRow>
        {buttons.map((action, index) => (
          <ActionButton key={keyOf(action, index)} action={action} size="small" plain />
        ))}
      </ButtonRow>
    )}
  </Card>
)

function CardHeader(props: Omit<ProfileCardProps, 'size' | 'properties' | 'buttons' | 'children'>) {
  const { title, icon, color = 'primary', iconColor = color, count, actions = [] } = props
  if (!title && !icon && !actions.length) return null
  return (
    <Header>
      <PlainHeading element="h4" icon={icon} iconColor={iconColor} color={color} count={count}>
        {title}
      </PlainHeading>
      <Flex>
        {actions.map((action, index) => (
          <ActionIconButton key={keyOf(action, index)} action={action} muted />
        ))}
        {props.isLoading && props.loadingMessage && (
          <LoadingIndicator variant="muted" message={props.loadingMessage} />
        )}
        {props.isSaved && <SavedMark margin={[0, 3]} />}
      </Flex>
    </Header>
  )
}

const Card = styled('section', ownProps('size'))<{ size: keyof typeof cardSizes | 'full' }>`
  position: relative;
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  ${({ size }) => (size === 'full' ? 'flex: 1 1 auto;' : `width: ${cardSizes[size]}rem; max-width: 100%;`)}
  min-width: 0;
  min-height: 180px;
  padding: ${space(2, 0)};
  overflow: hidden;
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`

const Header = styled.header`
  display: flex;
  align-items: center;
  justify-content: space-between;
  gap: ${space(2)};
  padding: ${space(0, 3)};
`

const ButtonRow = styled.footer`
  display: flex;
  flex-wrap: wrap;
  align-items: flex-end;
  gap: ${space(2)};
  margin-top: auto;
  padding: ${space(0, 3)};
`
