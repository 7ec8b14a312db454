/*
 * Puts a label, an input, an error and a line of help in a column, and ties them together by id.
 * The input gets none of this as props: useMarks gathers the ids and the state, and a context
 * hands them to whatever stands inside. Through that same context an input can report a mistake of
 * its own, which is shown as long as the field has no error.
 */
import styled from '@emotion/styled'
import { type CSSProperties, type ReactNode, useId, useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Text } from '@/ui/primitives/text/Text'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { hoverMedia, largeLettersOnPhoneMedia } from '../layout/breakpoints'
import { fontSize, lineHeight, longWordStyle, readableColor, space } from '../theme/styles'
import { type FieldMarks, FieldMarksContext, markInvalid, useShownMistake } from './engine/fieldMarks'
import { FieldErrorLine } from './validation/FieldErrorLine'

export interface FieldLayoutProps {
  label?: ReactNode
  /**
   * The label isn't drawn then, but if it is a plain text it still reaches the input as its name.
   */
  hideLabel?: boolean
  optional?: boolean
  /** A line of help below the input. */
  info?: ReactNode
  infoIcon?: IconName
  /** Reads the label and the help as markdown. */
  markdown?: boolean
  error?: ReactNode
  /** Of the field in the form, so that its problems can lead there. */
  path?: string
  style?: CSSProperties
  children?: ReactNode
}

/** A label, its input, and what there is to say about it. */
export function FieldLayout(props: FieldLayoutProps) {
  const {
    label,
    hideLabel,
    optional,
    info,
    infoIcon = 'info-circle',
    markdown,
    error,
    path = '',
    style,
    children,
  } = props
  const { t } = useI18n('components.gui.form.field')
  const showsLabel = Boolean(label) && !hideLabel
  // What the input itself finds wrong, such as a number below its minimum. The form may know
  // nothing of it.
  const [mistake, showMistake] = useShownMistake()
  const { marks, labelId, errorId, infoId } = useMarks(props, showsLabel, showMistake)
  // Only strings are read as markdown; any other node passes as it is.
  const format = (text: ReactNode, inline: boolean) =>
    markdown && typeof text === 'string' ? <Markdown source={text} inline={inline} /> : text

  return (
    <Column style={style} data-invalid={markInvalid(path, error, mistake)}>
      {showsLabel && (
        <LabelRow>
          <label id={labelId} htmlFor={marks.inputId}>
            {format(label, true)}
          </label>
          {optional && <Text muted>{t('optional')}</Text>}
        </LabelRow>
      )}
      <InputRow>
        <FieldMarksContext value={marks}>{children}</FieldMarksContext>
      </InputRow>
      {error && <div id={errorId}>{error}</div>}
      {!error && mistake && <FieldErrorLine error={{ message: mistake }} />}
      {info && (
        <Info id={infoId}>
          <IconGlyph icon={infoIcon} inline />
          <div>{format(info, false)}</div>
        </Info>
      )}
    </Column>
  )
}

/**
 * Derives all ids from one useId, so that two fields on a page never share any, and gives them to
 * both the layout and the input.
 */
function useMarks(
  { label, info, error }: FieldLayoutProps,
  showsLabel: boolean,
  showMistake: FieldMarks['showMistake'],
) {
  const id = useId()
  const [labelId, errorId, infoId] = [`${id}label`, `${id}error`, `${id}info`]
  // Names only the lines that are drawn: with help and no error it is the info id alone, with
  // neither it is undefined instead of an empty string.
  const describedBy = compact([error && errorId, info && infoId]).join(' ') || undefined
  // Without a drawn label there is no element to point at, so the text itself goes along. A node
  // can't serve as such a name and is dropped.
  const hiddenLabel = !showsLabel && typeof label === 'string' ? label : undefined
  const isInvalid = Boolean(error)
  // Keeps the same object while nothing in it changes, as a new one would redraw every reader of
  // the context. That is why it holds strings and booleans taken from label, info and error, and
  // not those nodes, which may be new at each draw.
  const marks = useMemo<FieldMarks>(
    () => ({
      inputId: id,
      labelId: showsLabel ? labelId : undefined,
      hiddenLabel,
      describedBy,
      isInvalid,
      showMistake,
    }),
    [id, labelId, showsLabel, hiddenLabel, describedBy, isInvalid, showMistake],
  )
  return { marks, labelId, errorId, infoId }
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  min-width: 0;
`

const LabelRow = styled.div`
  display: flex;
  justify-content: space-between;
  gap: ${space(2)};
  font-size: ${fontSize(1)};
  /* no opacity: hundreds of elements with one make a page slow to draw */
  color: color-mix(in srgb, currentColor 80%, transparent);

  > label {
    ${longWordStyle}
  }

  /* beside another text the label would keep room for a letter or two */
  ${largeLettersOnPhoneMedia} {
    flex-wrap: wrap;
    gap: ${space(0, 2)};
  }
`

const InputRow = styled.div`
  display: flex;
  min-width: 0;
`

const Info = styled.div`
  display: flex;
  align-items: baseline;
  margin: ${space(1, 0, 2)};
  font-size: ${fontSize(1)};
  line-height: ${lineHeight('narrow')};
  color: ${readableColor('muted')};

  a {
    color: inherit;
    text-decoration: underline;
  }

  ${hoverMedia} {
    a:hover {
      color: ${readableColor('link')};
    }
  }
`
