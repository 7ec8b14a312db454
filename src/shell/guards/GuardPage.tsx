/*
 * Lays out the full-page notices of the guards: a window in the frame of the public pages, with a
 * picture above whatever the caller passes in. It keeps no state of its own; the text and the
 * buttons come in as children.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { IconName } from '@/ui/icons/iconNames'
import { Illustration, type IllustrationName } from '@/ui/illustrations/Illustration'
import { useThemeContext } from '@/ui/theme/context'
import { space } from '@/ui/theme/styles'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { PublicPageFrame } from '../tenant/PublicPageFrame'

/**
 * Everything but the image and the children is spread onto Window, so a field added here ends up
 * there too, unless GuardPage takes it out first.
 */
interface GuardPageProps {
  title: string
  titleColor?: ThemeColorName
  icon: IconName
  image: IllustrationName
  children: ReactNode
}

/** Stands in place of the app: what is the matter, and what to do about it. */
export function GuardPage({ image, children, ...header }: GuardPageProps) {
  const { theme } = useThemeContext()
  return (
    <PublicPageFrame>
      <Window size="md" role="alert" {...header}>
        <WindowSection>
          <Content>
            <Picture name={image} primaryColor={theme.colors.brandBackground.base} />
            {children}
          </Content>
        </WindowSection>
      </Window>
    </PublicPageFrame>
  )
}

const Content = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(4)};
`

/**
 * The height is fixed, so the text below starts at the same place whichever picture is shown.
 */
const Picture = styled(Illustration)`
  height: 13rem;
`
