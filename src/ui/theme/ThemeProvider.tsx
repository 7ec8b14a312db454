/*
 * Builds a theme from an input and the dark mode choice, and hands it to styles through Emotion
 * and to components through `ThemeContext`. The input in force is the given one, or an override
 * laid over it for a while. Outside a form preview the page body is styled too; the content has
 * its own box with colours in either case.
 */
import { ThemeProvider as EngineThemeProvider, Global } from '@emotion/react'
import styled from '@emotion/styled'
import { isBoolean, isEqual } from 'es-toolkit'
import { type ReactNode, useMemo, useState } from 'react'
import type { ThemeInput } from '@/core/theme/themeInput'
import { readStored, writeStored } from '@/core/util/persistentValue'
import { useIsFormPreview } from '../forms/FormPreview'
import { ThemeContext } from './context'
import { fontFamily, type Themed, themeColor, visibleColor } from './styles'
import { buildTheme } from './theme'

const darkModeKey = 'dovrania-darkmode'

interface ThemeProviderProps {
  children: ReactNode
  theme?: ThemeInput | null
  fontCSS?: string
  logoUrl?: string
  logoUrlDarkMode?: string
  disableDarkMode?: boolean
}

const bodyFont = ({ theme }: Themed) => `${fontFamily('body')({ theme })}, sans-serif`

/**
 * One object for all renders: a fresh `{}` each time would change the dependencies of both memos
 * and build the theme again.
 */
const noInput: ThemeInput = {}

/**
 * `??` lets a stored `false` stand, so a user who chose light keeps it on a system that prefers
 * dark.
 */
const readDarkModeChoice = () =>
  readStored(darkModeKey, isBoolean) ?? window.matchMedia('(prefers-color-scheme: dark)').matches

export function ThemeProvider({
  children,
  theme: givenInput,
  fontCSS,
  logoUrl,
  logoUrlDarkMode,
  disableDarkMode = false,
}: ThemeProviderProps) {
  const input = givenInput ?? noInput
  const [choice, setChoice] = useState(readDarkModeChoice)
  const [override, setOverride] = useState<{ input: ThemeInput; over: ThemeInput }>()
  // an override lasts as long as the theme that it was laid over, and doesn't return with it
  const isOverridden = override !== undefined && isEqual(override.over, input)
  // Setting state during render makes React render again before the children do. By then there is
  // no override, so this doesn't loop.
  if (override && !isOverridden) setOverride(undefined)
  const inForce = isOverridden ? override.input : input
  // `disableDarkMode` outranks the choice without erasing it: dark comes back once the flag is
  // gone.
  const darkMode = choice && !disableDarkMode
  const colorScheme = darkMode ? 'dark' : 'light'
  const isPreview = useIsFormPreview()
  const theme = useMemo(() => buildTheme(inForce, darkMode), [inForce, darkMode])

  const context = useMemo(
    () => ({
      darkMode,
      setDarkMode: (next: boolean) => {
        writeStored(darkModeKey, next)
        setChoice(next)
      },
      // `over` is the given input, not the one in force, so a second override replaces the first
      // and still ends when the given theme changes. They are compared by value: an equal object
      // from the parent ends nothing.
      overrideTheme: (next: ThemeInput) => setOverride({ input: next, over: input }),
      theme,
      input,
      fontCSS,
      logoUrl: (darkMode && logoUrlDarkMode) || logoUrl,
    }),
    [darkMode, theme, input, fontCSS, logoUrl, logoUrlDarkMode],
  )

  return (
    <ThemeContext value={context}>
      <EngineThemeProvider theme={theme}>
        {/* a preview leaves the page around it as it is */}
        {!isPreview && (
          <Global
            styles={{
              body: {
                background: theme.colors.background.base,
                colorScheme,
                fontFamily: bodyFont({ theme }),
                '--focus-color': visibleColor('link')({ theme }),
              },
            }}
          />
        )}
        {fontCSS && <style>{fontCSS}</style>}
        <Fill style={{ colorScheme }}>{children}</Fill>
      </EngineThemeProvider>
    </ThemeContext>
  )
}

/** Has colours and a font of its own, as the body may still have those of a theme around this one. */
const Fill = styled.div`
  flex: 1 1 0;
  min-height: 0;
  display: flex;
  flex-direction: column;
  overflow: hidden;
  background: ${themeColor('background')};
  color: ${themeColor('body')};
  font-family: ${bodyFont};
`
