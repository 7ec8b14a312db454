import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Flex } from '@/ui/primitives/layout/Flex'
import { TenantLogo } from '@/ui/primitives/TenantLogo'
import type { SpaceProps } from '@/ui/theme/styles'

/** The agency's logo where the top bar has no room for it. */
export const MobileTenantLogo = ({ margin }: Pick<SpaceProps, 'margin'>) =>
  useIsTouchOrSmallScreen() && (
    <Flex justifyContent="center" padding={[0, 3]} margin={margin}>
      <TenantLogo />
    </Flex>
  )
