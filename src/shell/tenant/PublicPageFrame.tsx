import styled from '@emotion/styled'
import { type ReactNode, useEffect, useRef } from 'react'
import { useMobileKeyboard } from '@/core/device/useMobileKeyboard'
import { useSafeArea } from '@/core/device/useSafeArea'
import { useOptionalTenant } from '@/core/tenant/context'
import { useChange } from '@/core/util/useChange'
import { useIsFormPreview } from '@/ui/forms/FormPreview'
import { loadIcons } from '@/ui/icons/drawings'
import { mediaFrom, mobileMedia } from '@/ui/layout/breakpoints'
import { DovraniaLogo } from '@/ui/logo/DovraniaLogo'
import { useThemeContext } from '@/ui/theme/context'
import { colorAlpha, ownProps, space, type Themed, themeColor } from '@/ui/theme/styles'

/** The frame of every page that shows to who isn't signed in. */
export function PublicPageFrame({ children }: { children: ReactNode }) {
  const { top, bottom } = useSafeArea({ includeMobileKeyboard: true })
  const content = useContentAtStart()
  // not sooner: the page itself goes first
  useEffect(() => void loadIcons(), [])
  return (
    <Page coveredTop={top} style={{ paddingBottom: bottom }}>
      <Column ref={content}>
        <Brand coveredTop={top}>
          <Logo />
        </Brand>
        {children}
      </Column>
    </Page>
  )
}

function Logo() {
  const tenant = useOptionalTenant()?.tenant
  const { logoUrl } = useThemeContext()
  if (!tenant) return <ProductLogo color="primary" />
  return logoUrl ? <AgencyLogo src={logoUrl} title={tenant.name} alt={tenant.name} /> : null
}

/** Shows the content from its start again whenever the phone's keyboard has changed the room for it. */
function useContentAtStart() {
  const content = useRef<HTMLDivElement>(null)
  const { isVisible } = useMobileKeyboard()
  const isPreview = useIsFormPreview()
  useChange(isVisible, () => {
    if (!isPreview) content.current?.scrollIntoView({ behavior: 'smooth', block: 'start' })
  })
  return content
}

/** A glow in the agency's colour from above. */
const glow = ({ theme }: Themed) =>
  `radial-gradient(60rem 28rem at 50% -8rem, ${colorAlpha('brandBackground', 0.15)({ theme })}, transparent)
  ${themeColor('pageBackground')({ theme })}`

const Page = styled('div', ownProps())<{ coveredTop: number }>`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  align-items: center;
  min-height: 0;
  overflow: auto;
  padding-top: calc(${space(3)} + ${({ coveredTop }) => coveredTop}px);
  background: ${glow};
  touch-action: pan-y;

  /* windows take a phone's whole width: the page goes on in their colour */
  ${mobileMedia} {
    background: ${themeColor('windowBackground')};
    padding-top: 0;
  }
`

const Column = styled.div`
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(4)};
  max-width: 100%;

  /* automatic margins keep the top in reach when the content is higher than the window */
  ${mediaFrom('lg')} {
    margin: auto 0;
  }
`

const Brand = styled('div', ownProps())<{ coveredTop: number }>`
  flex: none;
  display: flex;
  justify-content: center;

  ${mobileMedia} {
    width: 100vw;
    padding: calc(${space(5)} + ${({ coveredTop }) => coveredTop}px) 0 ${space(5)};
    background: ${glow};
  }
`

const AgencyLogo = styled.img`
  flex: none;
  height: 4em;
  max-width: 80vw;
  object-fit: contain;
`

const ProductLogo = styled(DovraniaLogo)`
  flex: none;
  height: 3em;
  max-width: 80vw;
`
