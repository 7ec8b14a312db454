import styled from '@emotion/styled'
import { isValidElement, type ReactNode, useState } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { escapeMarks } from '@/core/i18n/plainValues'
import { useI18n } from '@/core/i18n/useI18n'
import { useGoBack } from '@/core/routes/useGoBack'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { Box, type BoxProps } from '@/ui/primitives/layout/Box'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Heading } from '@/ui/primitives/text/Heading'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Button } from '../buttons/Button'
import { IconButton } from '../buttons/IconButton'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { IconSquare } from '../primitives/IconSquare'
import { Tags } from '../primitives/Tags'
import {
  fontSize,
  headingFontStyle,
  ownProps,
  radius,
  readableColor,
  space,
  surfaceBackground,
  themeColor,
} from '../theme/styles'
import { getErrorCode, readErrorDetails } from './errorDetails'
import { useErrorTags } from './useErrorTags'

interface ErrorMessageProps extends BoxProps {
  /** A text is read as markdown; an element is shown as it is. */
  error: unknown
  title?: ReactNode
  icon?: IconName
  iconColor?: ThemeColorName
  showBackButton?: boolean
  onRetry?: () => void
  /** Called with the next error of several when someone turns to it. */
  onTurn?: (error: unknown) => void
  children?: ReactNode
}

/** Tells in place what went wrong, and what it is about; of several errors one at a time. */
export function ErrorMessage({ error, onTurn, ...props }: ErrorMessageProps) {
  const { errors } = readErrorDetails(error)
  if (!errors.length) return <SingleError error={error} {...props} />
  const { onRetry: _onRetry, children: _children, ...shared } = props
  return <PagedErrorList errors={errors} onTurn={onTurn} {...shared} />
}

function SingleError({
  error,
  title,
  icon = 'exclamation-triangle',
  iconColor = 'danger',
  showBackButton = false,
  onRetry,
  children,
  ...box
}: Omit<ErrorMessageProps, 'onTurn'>) {
  const { word } = useI18n()
  const goBack = useGoBack()
  const tags = useErrorTags(error)
  return (
    <Box {...box}>
      <Notice role="alert">
        {icon && (
          <Mark color={iconColor}>
            <IconGlyph icon={icon} />
          </Mark>
        )}
        <Texts>
          {title && <Title color={iconColor}>{title}</Title>}
          <Message error={error} />
          {children}
          {tags.length > 0 && (
            <Tags
              margin={[2, 0, 0]}
              tags={tags.map((tag, index) => ({ ...tag, key: `${tag.key}${index}` }))}
            />
          )}
          {showBackButton && (
            <Flex margin={[2, 0, 0]}>
              <Button icon="arrow-left" label={word('go-back')} onClick={goBack} outline />
            </Flex>
          )}
        </Texts>
        {onRetry && <IconButton icon="refresh" title={word('retry')} onClick={() => onRetry()} muted />}
      </Notice>
    </Box>
  )
}

function Message({ error }: { error: unknown }) {
  const { t } = useI18n('modules.bookings.create-bookings.error')
  if (isValidElement(error)) return error
  const code = getErrorCode(error)
  if (code) return <Markdown source={t(code, { defaultValue: code })} />
  const message = getErrorMessage(error)
  const isOfApp = typeof error === 'string' || error instanceof Error
  // the rest is one of several that the server tells of, with names in it
  return <Markdown source={isOfApp ? message : escapeMarks(message)} />
}

interface PagedErrorListProps extends Omit<ErrorMessageProps, 'error'> {
  errors: readonly unknown[]
}

/** Turns the pages of a list of errors. */
function PagedErrorList({ errors, onTurn, ...props }: PagedErrorListProps) {
  const { word } = useI18n()
  const [chosen, setChosen] = useState(0)
  const index = chosen < errors.length ? chosen : 0

  function turnTo(next: number) {
    setChosen(next)
    onTurn?.(errors[next])
  }

  return (
    <Pages>
      <ErrorMessage error={errors[index]} {...props} />
      <Flex gap={1} padding={1} justifyContent="center">
        <IconButton
          icon="arrow-left"
          aria-label={word('previous')}
          disabled={index === 0}
          onClick={() => turnTo(index - 1)}
        />
        <IconButton
          icon="arrow-right"
          aria-label={word('next')}
          disabled={index >= errors.length - 1}
          onClick={() => turnTo(index + 1)}
        />
        <Heading element="h4">
          {word('error')} {index + 1} / {errors.length}
        </Heading>
      </Flex>
    </Pages>
  )
}

const Notice = styled.div`
  display: flex;
  align-items: flex-start;
  gap: ${space(3)};
  padding: ${space(3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  color: ${themeColor('body')};
`

const Mark = styled(IconSquare)`
  font-size: 1.25em;
`

const Texts = styled.div`
  flex: 1 1 0;
  min-width: 0;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
`

const Title = styled('div', ownProps('color'))<{ color: ThemeColorName }>`
  ${headingFontStyle}
  font-size: ${fontSize(3)};
  color: ${({ color, theme }) => readableColor(color)({ theme })};
`

const Pages = styled.div`
  display: flex;
  flex-direction: column;
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`
