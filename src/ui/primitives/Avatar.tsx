import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { appConfig } from '@/core/api/config'
import type { User } from '@/core/auth/user'
import { formatPersonName } from '@/core/titles/personName'
import {
  contrastColor,
  fontWeight,
  ownProps,
  radius,
  type SpaceProps,
  spaceProp,
  themeColor,
} from '../theme/styles'

/** Pixels of the box and of the photo, and the initials' share of 16 pixels: they fit in the box. */
const avatarSizes = {
  mini: { box: 24, photo: 40, initials: 0.7 },
  small: { box: 32, photo: 40, initials: 0.9 },
  medium: { box: 40, photo: 80, initials: 1.2 },
  large: { box: 80, photo: 192, initials: 1.7 },
  extraLarge: { box: 128, photo: 192, initials: 2.4 },
  huge: { box: 192, photo: 192, initials: 6 },
} as const

export type AvatarSize = keyof typeof avatarSizes

type AvatarUser = Partial<Pick<User, 'first_name' | 'last_name' | 'last_name_prefix' | 'avatar_uri'>>

interface AvatarProps extends Omit<ComponentProps<'div'>, 'children'>, Pick<SpaceProps, 'margin'> {
  user: AvatarUser | null | undefined
  size?: AvatarSize
  /** As wide as its parent. */
  autoSize?: boolean
  clickable?: boolean
}

/** The addresses of a user's photo for normal and for sharp screens; none without a photo. */
export function listPhotoAddresses(user: AvatarUser, size: AvatarSize): [string, string] | undefined {
  const [, path, extension] = /^(.*)(\.[a-z]+)$/i.exec(user.avatar_uri ?? '') ?? []
  if (!path) return
  const { photo } = avatarSizes[size]
  const addressOf = (pixels: number) => `${appConfig.rootUrl}/${path}/${pixels}x${pixels}${extension}`
  return [addressOf(photo), addressOf(2 * photo)]
}

/** "Anna de Vries" and "Anna" "de Vries" both give "AV". */
export function getInitials({ first_name, last_name }: AvatarUser): string {
  const last = last_name?.match(/\p{Lu}/u)?.[0] ?? last_name?.charAt(0) ?? ''
  return `${first_name?.charAt(0) ?? ''}${last}`.toUpperCase()
}

/** A user's photo or initials. It stands beside the name, which is read aloud without it. */
export function Avatar({ user, size = 'medium', ...box }: AvatarProps) {
  const name = user ? formatPersonName(user) : undefined
  const photo = user && listPhotoAddresses(user, size)
  return (
    <AvatarBox size={size} title={name} aria-hidden {...box}>
      {photo ? (
        // with a srcset, Chrome would never let go of a photo that was drawn but not shown, nor of all around it
        <img src={photo[devicePixelRatio > 1 ? 1 : 0]} alt={name} />
      ) : (
        <Initials size={size}>{user ? getInitials(user) : '?'}</Initials>
      )}
    </AvatarBox>
  )
}

type AvatarBoxProps = Pick<AvatarProps, 'margin' | 'autoSize' | 'clickable'> & { size: AvatarSize }

const boxSize = ({ size, autoSize }: AvatarBoxProps) =>
  autoSize
    ? 'width: 100%; height: auto;'
    : `width: ${avatarSizes[size].box}px; height: ${avatarSizes[size].box}px;`

const AvatarBox = styled('div', ownProps('size'))<AvatarBoxProps>`
  flex: none;
  margin: ${spaceProp('margin')};
  border-radius: ${radius()};
  overflow: hidden;
  transition: width 200ms, height 200ms;
  ${boxSize}
  ${({ clickable }) => clickable && 'cursor: pointer;'}

  > img {
    display: block;
    width: 100%;
    height: 100%;
    object-fit: cover;
  }
`

const Initials = styled('span', ownProps('size'))<{ size: AvatarSize }>`
  display: flex;
  align-items: center;
  justify-content: center;
  width: 100%;
  height: 100%;
  aspect-ratio: 1;
  font-size: ${({ size }) => 16 * avatarSizes[size].initials}px;
  font-weight: ${fontWeight('bold')};
  line-height: 1;
  color: ${contrastColor('body')};
  background: ${themeColor('body')};
`
