/*
 * Shows the avatar, name and email address of the signed-in user in a header of fixed height, and
 * cuts off texts that are too long for it.
 */
import styled from '@emotion/styled'
import { useAuthContext } from '@/core/auth/context'
import { formatPersonName } from '@/core/titles/personName'
import { Avatar } from '@/ui/primitives/Avatar'
import { fontSize, headingFontStyle, space } from '@/ui/theme/styles'
import { drawerHeaderHeight } from './measures'

/** Who is signed in, at the top of the drawer. */
export function MobileDrawerUserHeader() {
  // Without a user the header is still drawn, empty, so the menus below keep their place.
  const user = useAuthContext()?.user
  return (
    <Header>
      {user && (
        <>
          <Avatar user={user} size="medium" />
          <Texts>
            <Name>{formatPersonName(user)}</Name>
            <Email>{user.email}</Email>
          </Texts>
        </>
      )}
    </Header>
  )
}

// the close button stands at its right end
const Header = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  height: ${drawerHeaderHeight - 0.5}rem;
  margin-bottom: 0.5rem;
  padding: ${space(0, 6, 0, 3)};
  border-bottom: 1px solid color-mix(in srgb, currentColor 20%, transparent);
`

/**
 * A flex item doesn't get narrower than its content by default; the zero minimum lets long names
 * shrink and end in an ellipsis.
 */
const Texts = styled.div`
  display: flex;
  flex-direction: column;
  min-width: 0;

  > * {
    overflow: hidden;
    white-space: nowrap;
    text-overflow: ellipsis;
  }
`

const Name = styled.span`
  ${headingFontStyle}
  font-size: ${fontSize(3)};
`

const Email = styled.span`
  font-size: ${fontSize(1)};
  opacity: 0.7;
`
