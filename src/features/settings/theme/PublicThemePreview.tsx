/*
 * Renders a sample public page in the theme that is being edited, before it is saved.
 * PreviewedTheme reads the theme and font CSS from the surrounding form, builds a theme from them
 * and provides it to the page frame, window, headings and buttons inside. It therefore needs both
 * a form and an outer theme context around it.
 */
import { ThemeProvider } from '@emotion/react'
import styled from '@emotion/styled'
import { type ReactNode, useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useTenant } from '@/core/tenant/context'
import type { ThemeInput } from '@/core/theme/themeInput'
import { PublicPageFrame } from '@/shell/tenant/PublicPageFrame'
import { Button } from '@/ui/buttons/Button'
import { FormPreview } from '@/ui/forms/FormPreview'
import { useFormData } from '@/ui/forms/useFormData'
import { Grid } from '@/ui/primitives/layout/Grid'
import { Row } from '@/ui/primitives/layout/Row'
import { Heading } from '@/ui/primitives/text/Heading'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { ThemeContext, useThemeContext } from '@/ui/theme/context'
import { borderLine, radius, space } from '@/ui/theme/styles'
import { buildTheme } from '@/ui/theme/theme'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'

/** A page as visitors see it, in the theme of the form around it. */
export function PublicThemePreview() {
  const { t } = useI18n('settings.tenant-settings.public-theme.preview')
  // PreviewedTheme has to enclose the frame and the window, because a component outside it would
  // still take the theme of the app. The buttons have no click handler: they are there for their
  // looks.
  return (
    <FormPreview height={560}>
      <PreviewedTheme>
        <PublicPageFrame>
          {/* on a phone windows take the whole screen, which is more than there is here */}
          <Window size="lg" title={t('title')} style={{ maxWidth: '100%' }}>
            <WindowSection>
              <Grid inline md={2} gap={4}>
                <Markdown source={latin} />
                <Headings />
              </Grid>
            </WindowSection>
            <WindowSection footer>
              <Row>
                <Button variant="secondary" outline icon="arrow-left" label={t('button-b')} />
                <Button variant="primary" icon="check" label={t('button-a')} />
              </Row>
            </WindowSection>
          </Window>
        </PublicPageFrame>
      </PreviewedTheme>
    </FormPreview>
  )
}

/** Unlike the theme of an app it leaves the page around it as it is. */
function PreviewedTheme({ children }: { children: ReactNode }) {
  const input = useFormData<ThemeInput>('theme')
  const fontCSS = useFormData<string>('font_css')
  // The logo comes from the tenant and not from the form, so choosing another file in the logo
  // field doesn't by itself change the sample.
  const { logo_base64: logoUrl } = useTenant().tenant.theme.public
  const context = useThemeContext()
  // Building depends on the theme input alone, so typing in the font CSS doesn't build the theme
  // again.
  const theme = useMemo(() => buildTheme(input), [input])
  // The theme goes out twice: through ThemeContext for code that calls useThemeContext, and
  // through ThemeProvider for Emotion's styled components. The outer context is spread first, so
  // its other values stay while these replace their namesakes. With darkMode false the sample is
  // light even for someone who works in dark mode.
  return (
    <ThemeContext value={{ ...context, ...{ darkMode: false, theme, input, fontCSS, logoUrl } }}>
      <ThemeProvider theme={theme}>
        <style>{fontCSS}</style>
        {children}
      </ThemeProvider>
    </ThemeContext>
  )
}

/**
 * Bold, italic and a link are in here so that the sample shows their styles as well. The blank
 * line makes two paragraphs in Markdown.
 */
const latin = `Lorem ipsum dolor sit amet, **consectetur adipiscing** elit, sed do *eiusmod tempor* incididunt ut labore et dolore magna aliqua.

Ut enim ad minim veniam, quis [nostrud exercitation](https://example.com) ullamco laboris nisi ut aliquip ex ea commodo consequat.`

/**
 * Each heading is written in the colour it names, over levels h2 to h4, so that colours and
 * heading sizes can be judged together.
 */
const Headings = () => (
  <div>
    <Heading element="h2" color="primary">
      Primary
    </Heading>
    <Heading element="h3" color="secondary">
      Secondary
    </Heading>
    <Heading element="h3" color="tertiary">
      Tertiary
    </Heading>
    <Feedback>
      <Heading element="h4" color="success" icon="check-circle">
        Success
      </Heading>
      <Heading element="h4" color="danger" icon="times-circle">
        Danger
      </Heading>
      <Heading element="h4" color="warning" icon="exclamation-triangle">
        Warning
      </Heading>
    </Feedback>
  </div>
)

/**
 * Gaps, border and corners come from the shared theme styles instead of fixed sizes, which makes
 * this box a sample of those too.
 */
const Feedback = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  margin-top: ${space(3)};
  padding: ${space(3)};
  border: ${borderLine};
  border-radius: ${radius()};
`
