/*
 * Prints the output lines of an action in a dark panel, whatever theme surrounds it. The nested
 * ThemeProvider gives the panel and the components within it a theme built as dark, and lines of
 * type Error go through ErrorMessage, which can add a file and line number.
 */
import { ThemeProvider } from '@emotion/react'
import styled from '@emotion/styled'
import { useMemo } from 'react'
import { ActionLogOutputLineType } from '@/domain/enums/messages'
import type { ActionLogOutputLine } from '@/domain/records/messages'
import { EnumValueIcon } from '@/ui/primitives/EnumValueIcon'
import { Text } from '@/ui/primitives/text/Text'
import { useThemeContext } from '@/ui/theme/context'
import { fontFamily, fontSize, radius, space } from '@/ui/theme/styles'
import { buildTheme } from '@/ui/theme/theme'

/** What a server action wrote while it ran. */
export function ActionLogOutputConsole({ lines }: { lines: readonly ActionLogOutputLine[] }) {
  // The outer theme's input is reused with only the darkness forced, so other settings in it carry
  // over. The theme is rebuilt when that input changes.
  const { input } = useThemeContext()
  // always dark, so that its colours are those of the night
  const theme = useMemo(() => buildTheme(input, true), [input])
  return (
    <ThemeProvider theme={theme}>
      <Panel>
        {lines.map((line, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: lines stay where they are
          <Line key={`${index} ${line.time}`} className={line.type.toLowerCase()}>
            <EnumValueIcon enumeration={ActionLogOutputLineType} value={line.type} />
            <Time muted fontSize={1}>
              {line.time}
            </Time>
            {line.type === 'Error' ? <ErrorMessage {...line} /> : <span>{line.message}</span>}
          </Line>
        ))}
      </Panel>
    </ThemeProvider>
  )
}

/**
 * Receives an output line spread out as props, so line is the number within the named file here,
 * not the output line itself. Without a filename the number is left out too.
 */
const ErrorMessage = ({ message, filename, line }: ActionLogOutputLine) => (
  <div>
    <Text bold color="danger">
      {message}
    </Text>
    {filename && (
      <Text as="div" muted>
        {filename} @ line {line}
      </Text>
    )}
  </div>
)

const Panel = styled.div`
  padding: ${space(3)};
  border-radius: ${radius()};
  background: #111;
  color: #ccc;
  font-family: ${fontFamily('fixedWidth')}, monospace;
  font-size: ${fontSize(2)};
  overflow-wrap: anywhere;
`

const Line = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(2)};
`

const Time = styled(Text)`
  flex: none;
  line-height: 1.8;
`
