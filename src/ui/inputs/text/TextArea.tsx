import { type ComponentProps, type KeyboardEvent, useEffect, useLayoutEffect, useRef } from 'react'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { InputWrapper } from '../InputWrapper'
import { type InputWrapperProps, splitInputProps } from '../inputWrapperProps'

type TextControlProps = FormControlProps<string>

type OwnPropName = keyof TextControlProps | keyof InputWrapperProps | 'ref'

interface TextAreaProps
  extends TextControlProps,
    InputWrapperProps,
    Omit<ComponentProps<'textarea'>, OwnPropName> {
  /** Grows with its text. */
  autoSize?: boolean
  /** In pixels. */
  minHeight?: number
  /** Enter does this, in place of a new line; with shift it still makes one. */
  onEnter?: () => void
}

/** A text of several lines. */
export function TextArea(props: TextAreaProps) {
  const [controlProps, wrapper, rest] = splitInputProps(props)
  const { autoSize = true, minHeight = 50, onEnter, rows = 3, ...element } = rest
  const control = useFormControl<string>(controlProps)
  const text = String(control.value ?? '')
  const area = useAutoSize(text, autoSize, minHeight)

  function handleKeyDown(event: KeyboardEvent<HTMLTextAreaElement>) {
    const hasModifier = event.shiftKey || event.ctrlKey || event.altKey || event.metaKey
    if (onEnter && event.key === 'Enter' && !hasModifier && !event.nativeEvent.isComposing) {
      event.preventDefault()
      onEnter()
    }
    element.onKeyDown?.(event)
  }

  return (
    <InputWrapper {...wrapper}>
      <textarea
        enterKeyHint={onEnter ? 'send' : undefined}
        {...control.inputAttributes}
        {...element}
        ref={area}
        name={control.name}
        rows={rows}
        readOnly={wrapper.readOnly}
        style={{ minHeight, resize: autoSize ? 'none' : 'vertical', ...element.style }}
        value={text}
        onChange={(event) => control.onChange(event.target.value)}
        onKeyDown={handleKeyDown}
      />
    </InputWrapper>
  )
}

function fitHeight(element: HTMLElement, minHeight: number) {
  // the frame keeps its height meanwhile, or the page below would jump
  const frame = element.parentElement
  if (frame) frame.style.minHeight = `${frame.offsetHeight}px`
  element.style.height = 'auto'
  element.style.height = `${Math.max(element.scrollHeight, minHeight)}px`
  if (frame) frame.style.minHeight = ''
}

/** Fits the height to the text before anyone sees the difference, and to each new width. */
function useAutoSize(text: string, autoSize: boolean, minHeight: number) {
  const area = useRef<HTMLTextAreaElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: every text has its own height
  useLayoutEffect(() => {
    if (area.current && autoSize) fitHeight(area.current, minHeight)
  }, [text, autoSize, minHeight])
  useEffect(() => {
    const element = area.current
    if (!element || !autoSize || !globalThis.ResizeObserver) return
    let width = element.offsetWidth
    const observer = new ResizeObserver(() => {
      if (element.offsetWidth === width) return
      width = element.offsetWidth
      fitHeight(element, minHeight)
    })
    observer.observe(element)
    return () => observer.disconnect()
  }, [autoSize, minHeight])
  return area
}
