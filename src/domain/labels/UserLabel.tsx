/*
 * Lays out a person as an avatar with a column of texts beside it, wrapped in a link component.
 * The column runs from tags and client through the name to the roles and any further content, and
 * those optional parts are drawn when their prop is truthy. The user comes in as a prop and isn't
 * looked up here.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { User } from '@/core/auth/user'
import { formatPersonName } from '@/core/titles/personName'
import { EnumIcon } from '@/domain/display/values/EnumIcon'
import { UserType } from '@/domain/enums/people'
import type { Client } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import { Avatar, type AvatarSize } from '@/ui/primitives/Avatar'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { type TagDescriptor, Tags } from '@/ui/primitives/Tags'
import { space, themeColor } from '@/ui/theme/styles'
import { LabelLink } from './LabelLink'
import { LabelLine, LabelTexts } from './labelParts'
import { RoleTags } from './RoleTags'

export interface UserLabelProps {
  user?: User | null
  /** By default the user's. */
  name?: string
  avatarSize?: AvatarSize
  /** For whom the user works; above the name. */
  client?: Pick<Client, 'name'> | null
  showUserType?: boolean
  tags?: readonly TagDescriptor[]
  /**
   * An empty array counts as given, so it still mounts the container of the tags.
   */
  roles?: readonly Role[]
  linkTo?: string
  /** Below the name. */
  children?: ReactNode
}

/** A person with photo and name. */
export function UserLabel({
  user,
  name = formatPersonName(user),
  avatarSize = 'small',
  client,
  showUserType,
  tags,
  roles,
  linkTo,
  children,
}: UserLabelProps) {
  // Without a user, a `name` that was passed is not shown either. The default name is computed
  // before this check, so formatPersonName is also called with null or undefined.
  if (!user) return <EmptyValue />
  return (
    <LabelLink to={linkTo}>
      <LabelLine>
        <Avatar user={user} size={avatarSize} />
        <LabelTexts>
          {tags && <Tags tags={tags} />}
          {client && <Muted>{client.name}</Muted>}
          <NameLine>
            <span className="title">{name}</span>
            {showUserType && <EnumIcon enumeration={UserType} value={user.type} />}
          </NameLine>
          {roles && <RoleTags roles={roles} />}
          {children}
        </LabelTexts>
      </LabelLine>
    </LabelLink>
  )
}

const NameLine = styled.span`
  display: inline-flex;
  gap: ${space(1)};
`

const Muted = styled.span`
  color: ${themeColor('muted')};
`
