import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { DesktopTopBar } from './DesktopTopBar'
import { MobileTopBar } from './MobileTopBar'

/** The bar above the pages: the user's tools, and on phones the title and actions of the page. */
export const TopBar = () => (useIsTouchOrSmallScreen() ? <MobileTopBar /> : <DesktopTopBar />)
