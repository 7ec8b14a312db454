/*
 * Lays out the bar for wide screens: the tenant's logo or name at the left, the tools pushed to
 * the right, and the avatar menu last. Tools that the app supplies come from the frame tools and
 * show only if they are present, some of them only for admins or staff. The remaining buttons are
 * built in, and may still decide for themselves to show nothing.
 */
import styled from '@emotion/styled'
import { useAuth } from '@/core/auth/context'
import { useTenant } from '@/core/tenant/context'
import { TenantLogo } from '@/ui/primitives/TenantLogo'
import { useThemeContext } from '@/ui/theme/context'
import { fontSize, headingFontStyle, space } from '@/ui/theme/styles'
import { AvatarMenu } from './AvatarMenu'
import { HelpButton } from './HelpButton'
import { QuickAddButton } from './QuickAddButton'
import { RequestShiftsButton } from './RequestShiftsButton'
import { useFrameTools } from './tools'

const logoHeight = 32

export function DesktopTopBar() {
  const { isAdmin, isStaff } = useAuth()
  const tools = useFrameTools()
  return (
    <Bar>
      <Brand />
      <Tools>
        {isAdmin && tools.OpenShiftByIdPopover && <tools.OpenShiftByIdPopover />}
        {isAdmin && tools.OpenUrlPopover && <tools.OpenUrlPopover />}
        <HelpButton />
        {tools.AiChatButton && <tools.AiChatButton />}
        {tools.MessagesButton && <tools.MessagesButton />}
        {isStaff && tools.ShiftInspectorSearchPopover && <tools.ShiftInspectorSearchPopover />}
        {isStaff && tools.StaffSearchPopover && <tools.StaffSearchPopover />}
        {isStaff && <QuickAddButton />}
        <RequestShiftsButton />
      </Tools>
      <AvatarMenu />
    </Bar>
  )
}

/**
 * The theme's logoUrl only decides between logo and name; its value isn't handed to the logo
 * component.
 */
function Brand() {
  const { tenant } = useTenant()
  const { logoUrl } = useThemeContext()
  if (logoUrl) return <TenantLogo height={logoHeight} />
  return <Name>{tenant.name}</Name>
}

const Bar = styled.header`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(3)};
  height: 3.5rem;
  padding: ${space(0, 3)};
`

const Name = styled.span`
  ${headingFontStyle}
  font-size: ${fontSize(5)};
`

/**
 * Grows to fill the space between brand and avatar, which keeps the avatar at the far edge even
 * when no tool shows.
 */
const Tools = styled.div`
  flex: 1 1 auto;
  display: flex;
  align-items: center;
  justify-content: flex-end;
  gap: ${space(1)};
`
