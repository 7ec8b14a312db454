import styled from '@emotion/styled'
import { type ReactNode, useId, useMemo } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { type FieldMarks, FieldMarksContext, markInvalid, useShownMistake } from '../forms/engine/fieldMarks'
import { useFieldLabel } from '../forms/FormField'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { mobileMedia, useIsTouchOrSmallScreen } from '../layout/breakpoints'
import { IconWithTooltip } from '../overlays/IconWithTooltip'
import { IconBox } from '../primitives/IconBox'
import {
  borderLine,
  fontSize,
  longWordStyle,
  ownProps,
  radius,
  readableColor,
  space,
  surfaceBackground,
  themeColor,
} from '../theme/styles'

export interface InlineFieldProps {
  name?: string
  label?: ReactNode
  /** The attribute that the field is called after, when that isn't its own name. */
  labelName?: string
  icon?: IconName
  iconColor?: ThemeColorName
  /** In pixels, for letters of the usual size. */
  inputWidth?: number
  error?: ReactNode
  /** Whether the error is about the first input; by default any is. */
  isInvalid?: boolean
  /** Of its fields in the form, so that their problems can lead there. */
  path?: string
  hidden?: boolean
  /** The element that the label belongs to, where there is one input. */
  inputId?: string
  children?: ReactNode
}

/** A small label with a small input, for many in a row or a column. */
export function InlineField(props: InlineFieldProps) {
  const {
    icon,
    iconColor = 'secondary',
    inputWidth = 45,
    error,
    path = '',
    hidden,
    inputId,
    children,
  } = props
  const label = useFieldLabel(props)
  const labelId = useId()
  const hiddenLabel = typeof label === 'string' ? label : undefined
  const { isInvalid = Boolean(error) } = props
  // marked at the input, which is enough
  const [mistake, showMistake] = useShownMistake()
  const marks = useMemo<FieldMarks>(
    () => ({ inputId, hiddenLabel, isInvalid, showMistake }),
    [inputId, hiddenLabel, isInvalid, showMistake],
  )
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  return (
    <Field
      role="group"
      aria-labelledby={label ? labelId : undefined}
      hidden={hidden}
      data-invalid={markInvalid(path, error, mistake)}
    >
      {(label || icon) && (
        <Label id={labelId} htmlFor={inputId}>
          {icon &&
            (isTouchOrSmall ? (
              <IconBox icon={icon} color="muted" />
            ) : (
              <IconGlyph icon={icon} color={iconColor} />
            ))}
          {label}
        </Label>
      )}
      <InputArea inputWidth={inputWidth}>
        <FieldMarksContext value={marks}>{children}</FieldMarksContext>
        {error && !mistake && (
          <IconWithTooltip
            icon="exclamation-triangle"
            color="danger"
            name={typeof error === 'string' ? error : undefined}
            tooltip={{ label: error }}
          />
        )}
      </InputArea>
    </Field>
  )
}

const Field = styled.div`
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(1)};
  padding: ${space(2, 3)};

  &:nth-of-type(even) {
    background: ${surfaceBackground('OddItem')};
  }

  &[hidden] {
    display: none;
  }

  ${mobileMedia} {
    flex-flow: row wrap;
    justify-content: space-between;
    padding: ${space(1)};
  }
`

const Label = styled.label`
  display: flex;
  align-items: center;
  gap: ${space(1)};
  white-space: nowrap;
  font-size: ${fontSize(1)};
  color: ${readableColor('muted')};

  /* in large letters a word can be wider than a phone */
  ${mobileMedia} {
    white-space: normal;
    ${longWordStyle}
  }
`

const InputArea = styled('div', ownProps())<{ inputWidth: number }>`
  display: flex;
  align-items: center;
  gap: ${space(1)};

  ${mobileMedia} {
    flex-wrap: wrap;
    justify-content: flex-end;
    /* also on a line of its own, below a long label */
    margin-left: auto;
    max-width: 100%;
  }

  /* the frames of the inputs make place for a line below their text; doubled, to count more than their own */
  && div:has(> input:not([type='checkbox'], [type='radio'], [type='file'], [role='combobox'])) {
    flex: none;
    min-height: 0;
    padding: 0;
    border: none;
    border-radius: 0;
    background: none;
    box-shadow: none;
  }

  && input:not([type='checkbox'], [type='radio'], [role='combobox']) {
    width: ${({ inputWidth }) => inputWidth / 16}rem;
    padding: ${space(1, 0)};
    border-bottom: ${borderLine};
    text-align: center;

    &:hover,
    &:focus {
      border-color: ${themeColor('primary')};
    }

    &:focus {
      box-shadow: 0 1px ${themeColor('primary')};
    }

    &[aria-invalid='true'] {
      border-color: ${themeColor('danger')};
    }
  }

  /* a choice keeps its frame */
  > :has([role='combobox']) {
    width: ${({ inputWidth }) => inputWidth / 16}rem;
    max-width: 100%;
  }

  /* a phone writes its times wider than they are typed */
  && input[type='time'] {
    min-width: 5.5em;

    &::-webkit-calendar-picker-indicator {
      display: none;
    }
  }
`

/** Joins inline fields into one control. */
export const InlineFieldGroup = styled.div`
  display: inline-flex;
  flex-wrap: wrap;
  border: 1px solid ${themeColor('inputBorder')};
  border-radius: ${radius()};
  background: ${themeColor('inputBackground')};
  overflow: hidden;

  ${mobileMedia} {
    display: flex;
    flex-flow: column;
    width: 100%;
  }
`
