import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { HiddenText } from '@/ui/primitives/text/HiddenText'

/** The title of a page that doesn't draw it; on a small screen the app's own bar does. */
export const UnseenPageTitle = ({ title }: { title: string }) =>
  !useIsTouchOrSmallScreen() && <HiddenText as="h1">{title}</HiddenText>
