/*
 * A form field for markdown, with the text area and its preview side by side. The form holds the
 * text: each keystroke goes to the control, and the new value comes back to both halves, so the
 * preview follows the typing.
 */
import styled from '@emotion/styled'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { InputWrapper } from '@/ui/inputs/InputWrapper'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { borderLine, fontFamily, fontSize, readableColor, space } from '@/ui/theme/styles'

interface MarkdownTextAreaProps extends FormControlProps<string> {
  rows?: number
  placeholder?: string
}

/** A text with markdown in it, beside how it will look. */
export function MarkdownTextArea({ rows = 7, placeholder, ...controlProps }: MarkdownTextAreaProps) {
  const word = useBundleTranslator('words')
  const control = useFormControl<string>(controlProps)
  // An empty text stands in for no value, because React would treat a textarea without a value as
  // uncontrolled. The preview gets the same text.
  const text = control.value ?? ''
  return (
    <InputWrapper>
      <Halves>
        <textarea
          {...control.inputAttributes}
          name={control.name}
          rows={rows}
          placeholder={placeholder}
          value={text}
          onChange={(event) => control.onChange(event.target.value)}
        />
        <Preview>
          <small>{word('preview')}</small>
          <Markdown source={text} />
        </Preview>
      </Halves>
    </InputWrapper>
  )
}

/**
 * The minimum of 0 lets both halves stay equally wide; with a plain 1fr a long word or line could
 * push its column wider. On a small screen there is one column, with the preview below the text.
 */
const Halves = styled.div`
  flex: 1 1 auto;
  display: grid;
  grid-template-columns: repeat(2, minmax(0, 1fr));
  gap: ${space(2)};

  textarea {
    resize: vertical;
    font-family: ${fontFamily('fixedWidth')}, monospace;
  }

  ${mobileMedia} {
    grid-template-columns: minmax(0, 1fr);
  }
`

/**
 * The line is always between the two halves: at the left when they are side by side, on top when
 * they are stacked.
 */
const Preview = styled.div`
  padding: ${space(2)};
  border-left: ${borderLine};
  color: ${readableColor('muted')};

  small {
    display: block;
    margin-bottom: ${space(1)};
    font-size: ${fontSize(0)};
  }

  ${mobileMedia} {
    border-top: ${borderLine};
    border-left: none;
  }
`
