import styled from '@emotion/styled'
import {
  type ClipboardEvent,
  type ComponentProps,
  type FormEvent,
  type KeyboardEvent,
  useEffect,
  useRef,
  useState,
} from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { mobileMedia } from '@/ui/layout/breakpoints'
import {
  fontSize,
  ownProps,
  radius,
  readableColor,
  type SpaceProps,
  shadow,
  space,
  spaceProp,
  themeColor,
} from '@/ui/theme/styles'

export interface PinCodeInputProps extends FormControlProps<string>, Pick<SpaceProps, 'margin'> {
  length?: number
  /** What the boxes take: digits, letters and digits, or anything. */
  type?: 'number' | 'alphanumeric' | 'text'
  /** Hides the characters. */
  password?: boolean
  placeholder?: string
  autoFocus?: boolean
  /** Called with the whole code, each time that it is complete. */
  onCompleted?: (code: string) => void
  disablePaste?: boolean
  isLoading?: boolean
  center?: boolean
  /** For the element of every box. */
  inputProps?: ComponentProps<'input'>
}

const patterns = { number: /^\d$/, alphanumeric: /^[a-z\d]$/i, text: /^\S$/ }

/** A PIN or a code from a message, a box for each character. */
export function PinCodeInput(props: PinCodeInputProps) {
  const { length = 4, type = 'number', password, placeholder = '·', autoFocus = false } = props
  const { isLoading, center, margin, inputProps } = props
  const t = useBundleTranslator('components.pin-code-input')
  const { control, characters, setElement, handleInput, handleKeyDown, handlePaste } = usePinCode(props)
  const { id, 'aria-describedby': describedBy, 'aria-invalid': isInvalid } = control.inputAttributes

  return (
    <Row role="group" {...control.groupAttributes} center={center} margin={margin}>
      {characters.map((character, index) => (
        <Box
          // biome-ignore lint/suspicious/noArrayIndexKey: a box is its position
          key={index}
          ref={(element) => setElement(index, element)}
          id={index === 0 ? id : undefined}
          autoFocus={index === 0 && (autoFocus || control.inputAttributes.autoFocus)}
          aria-label={t('position', { position: index + 1, length })}
          aria-describedby={describedBy}
          aria-invalid={isInvalid}
          type="text"
          inputMode={type === 'number' ? 'numeric' : 'text'}
          autoComplete="one-time-code"
          autoCapitalize="off"
          spellCheck={false}
          placeholder={placeholder}
          disabled={isLoading}
          isSmall={length > 5}
          isHidden={password}
          value={hide(character, password)}
          onInput={(event) => handleInput(index, event)}
          onKeyDown={(event) => handleKeyDown(index, event)}
          onPaste={handlePaste}
          onFocus={(event) => showBox(event.currentTarget)}
          {...inputProps}
        />
      ))}
      {isLoading && <IconGlyph icon="circle-notch" size="2x" color="primary" spin />}
    </Row>
  )
}

const hide = (character: string, isHidden?: boolean) => (isHidden && character ? '*' : character)

function showBox(box: HTMLInputElement) {
  box.select()
  const isCalm = window.matchMedia?.('(prefers-reduced-motion: reduce)').matches
  // a phone first has to make room for its keyboard
  setTimeout(() => box.scrollIntoView?.({ block: 'center', behavior: isCalm ? 'auto' : 'smooth' }), 10)
}

const spread = (text: string, length: number) => Array.from({ length }, (_, index) => text[index] ?? '')

/** The characters in the boxes, where one in the middle may be empty, and what changes them. */
function usePinCode(props: PinCodeInputProps) {
  const { length = 4, type = 'number', password, onCompleted, disablePaste, isLoading } = props
  const { name, value, onChange, transformValue } = props
  const control = useFormControl<string>({ name, value, onChange, transformValue })
  const isInForm = useFieldName(name) !== undefined
  const code = control.value ?? ''
  const [typed, setTyped] = useState(() => spread(code, length))
  // without a form or a caller that holds the code, the boxes do
  const isHeld = isInForm || 'value' in props
  const characters = isHeld && typed.join('') !== code ? spread(code, length) : typed

  const elements = useRef<(HTMLInputElement | null)[]>([])
  const focusBox = (index: number) => elements.current[index]?.focus()
  const accepts = (character: string | undefined) => character !== undefined && patterns[type].test(character)

  const lastCode = useRef(code)
  useEffect(() => {
    // a disabled box can't take the focus yet
    if (!isHeld || isLoading || code === lastCode.current) return
    lastCode.current = code
    if (code.length < length) elements.current[code.length]?.focus()
  })

  function store(next: readonly string[]) {
    const text = next.join('')
    lastCode.current = text
    setTyped([...next])
    control.onChange(text)
  }

  /** The focus goes to a box, or away once the code is complete. */
  function moveOn(next: readonly string[], index: number) {
    if (index < length) focusBox(index)
    else elements.current.find((element) => element === document.activeElement)?.blur()
    if (next.every(Boolean)) onCompleted?.(next.join(''))
  }

  function fill(text: string) {
    const given = Array.from(text.trim())
    if (!accepts(given[0])) return
    const next = spread(given.filter(accepts).join(''), length)
    store(next)
    const firstEmpty = next.indexOf('')
    moveOn(next, firstEmpty < 0 ? length : firstEmpty)
  }

  function handleInput(index: number, event: FormEvent<HTMLInputElement>) {
    const box = event.currentTarget
    const shown = hide(characters[index] ?? '', password)
    const text = box.value
    const added = text.length > 1 ? text.replace(shown, '') : text
    if (!text) removeAt(index)
    else if (added.length > 1) fill(text.replace(/^\*/, ''))
    else if (accepts(added)) {
      const next = characters.with(index, added)
      store(next)
      moveOn(next, index + 1)
    } else {
      box.value = shown
      box.select()
    }
  }

  function removeAt(index: number) {
    store(characters.with(index, ''))
    if (index > 0) focusBox(index - 1)
  }

  function handleKeyDown(index: number, event: KeyboardEvent) {
    const { key } = event
    if (key === 'Backspace' || key === 'Delete') removeAt(index)
    else if (key === 'ArrowLeft') focusBox(index - 1)
    else if (key === 'ArrowRight') focusBox(index + 1)
    else return
    event.preventDefault()
  }

  function handlePaste(event: ClipboardEvent) {
    if (disablePaste) return
    event.preventDefault()
    fill(event.clipboardData.getData('text'))
  }

  return {
    control,
    characters,
    setElement: (index: number, element: HTMLInputElement | null) => {
      elements.current[index] = element
    },
    handleInput,
    handleKeyDown,
    handlePaste,
  }
}

const Row = styled('div', ownProps())<{ center?: boolean } & SpaceProps>`
  flex: 1 1 auto;
  display: flex;
  align-items: center;
  justify-content: ${({ center }) => (center ? 'center' : 'flex-start')};
  gap: ${space(2)};
  min-width: 0;
  margin: ${spaceProp('margin')};
`

const Box = styled('input', ownProps())<{ isSmall: boolean; isHidden?: boolean }>`
  flex: 0 1 auto;
  width: 3.33rem;
  height: 3.33rem;
  min-width: 0;
  padding: 0;
  border: 1px solid ${themeColor('inputBorder')};
  border-radius: ${radius()};
  outline: none;
  background: ${themeColor('inputBackground')};
  box-shadow: ${shadow()};
  color: ${({ isHidden, theme }) => readableColor(isHidden ? 'primary' : 'body')({ theme })};
  font-size: ${fontSize(5)};
  text-align: center;

  &::placeholder {
    color: ${readableColor('muted')};
  }

  &:focus {
    border: 2px solid ${themeColor('inputFocus', '300')};
  }

  &[aria-invalid='true'] {
    border-color: ${themeColor('danger')};
  }

  &:disabled {
    opacity: 0.5;
  }

  ${mobileMedia} {
    ${({ isSmall, theme }) =>
      isSmall && `width: 2.66rem; height: 3.66rem; font-size: ${fontSize(4)({ theme })};`}
  }
`
