/*
 * Turns plain data into the slots of `PlainHeading`: a user becomes a small avatar before the
 * title, a help text an icon after it, and actions a row of icon buttons at the end. The other
 * props pass through unchanged.
 */
import type { User } from '@/core/auth/user'
import { ActionIconButton } from '@/ui/actions/ActionIconButton'
import type { Action } from '@/ui/actions/action'
import { HelpIcon, type HelpIconProps } from '@/ui/overlays/HelpIcon'
import { Avatar } from '../Avatar'
import { Flex } from '../layout/Flex'
import { PlainHeading, type PlainHeadingProps } from './PlainHeading'

export interface HeadingProps extends PlainHeadingProps {
  avatar?: User | null
  /** Help on what stands below; a text is its message. */
  info?: string | HelpIconProps
  /**
   * An empty list counts as none, so no empty box is drawn after the title. An action without a
   * `key` is keyed by its index.
   */
  actions?: readonly Action[]
}

export const Heading = ({ avatar, info, actions, ...heading }: HeadingProps) => (
  <PlainHeading
    {...heading}
    before={avatar && <Avatar user={avatar} size="small" />}
    info={info && <HelpIcon {...(typeof info === 'string' ? { message: info } : info)} />}
    after={
      actions?.length ? (
        <Flex>
          {actions.map((action, index) => (
            <ActionIconButton
              key={action.key ?? index}
              action={action}
              size={heading.element === undefined || heading.element === 'h2' ? 'large' : 'medium'}
              tooltipPlacement="bottom-center"
            />
          ))}
        </Flex>
      ) : undefined
    }
  />
)
