/*
 * Decides what the date input shows and when its calendar is open. Typed text lives apart from the
 * form's value until blur, Enter, Tab or entering the calendar stores it, while a day chosen in
 * the calendar goes straight to the form. The open state and the focus handlers work together, so
 * that moving into the calendar doesn't close it.
 */
import {
  type ChangeEvent,
  type FocusEvent,
  type KeyboardEvent,
  type MouseEvent,
  useCallback,
  useId,
  useRef,
  useState,
} from 'react'
import { flushSync } from 'react-dom'
import { DateMetaValue } from '@/core/dates/metaValue'
import { isMetaValue } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { selectAll } from '../inputs/text/selectText'
import { opensOnFocus } from '../overlays/focusable'
import { isInOrOverLayer } from '../overlays/layerRoot'
import { usePopoverGroup } from '../overlays/PopoverGroup'
import { useAnchor } from '../overlays/useAnchor'
import type { TypedDateInputProps } from './typedDateInputProps'
import { useTypedDate } from './useTypedDate'

/** The text of a date input, and when the calendar under it shows. */
export function useDateField(props: TypedDateInputProps) {
  const { control, wrapper, element, format, alwaysOpen } = props
  const typed = useTypedDate(props)
  const shownValue = useShownValue(control.value, format)
  // Only undefined falls back to the stored value: a text that was emptied stays empty while it is
  // being edited.
  const text = typed.text ?? shownValue
  const isLocked = Boolean(wrapper.readOnly || element.disabled)
  const panelId = useId()
  const { isOpen, open, close } = useOpenPanel(!isLocked)
  const isShown = !isLocked && (alwaysOpen || isOpen)
  const frame = useAnchor(isShown)
  const hasFocus = useRef(false)

  const findPanel = () => document.getElementById(panelId)

  const { drop } = typed
  const { onChange } = control
  const change = useCallback(
    (next: string | null) => {
      // Typed text has to go first, or it would keep hiding the value chosen here.
      drop()
      close()
      onChange(next)
    },
    [drop, close, onChange],
  )

  function handleFocus(event: FocusEvent<HTMLInputElement>) {
    // the whole window comes back into focus: nothing was asked of the input
    if (hasFocus.current) return
    hasFocus.current = true
    selectAll(event.target)
    // the panel gives the focus back when it closes
    if (opensOnFocus() && !findPanel()?.contains(event.relatedTarget)) open()
    element.onFocus?.(event)
  }

  function handleBlur(event: FocusEvent<HTMLInputElement>) {
    // When the window loses focus the input stays the active element, so nothing is stored and
    // hasFocus stays true for the return.
    if (document.activeElement === event.target) return
    hasFocus.current = false
    typed.store()
    const panelElement = findPanel()
    const next = event.relatedTarget
    // Without a next element, as after a click on something that takes no focus, this leaves the
    // calendar as it is.
    if (next && !(panelElement && isInOrOverLayer(panelElement, next))) close()
    element.onBlur?.(event)
  }

  function enterPanel() {
    // a typed date may bring another month
    flushSync(typed.store)
    findPanel()?.querySelector<HTMLElement>('[data-day][tabindex="0"]')?.focus()
  }

  // The typed text is dropped before the blur, because handleBlur stores whatever is still typed.
  function handleEscape(input: HTMLInputElement) {
    typed.drop()
    close()
    if (isOpen) input.blur()
    // when it shows the stored value again
    else setTimeout(() => document.activeElement === input && input.select(), 50)
  }

  function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    element.onKeyDown?.(event)
    // the next field may be there only once there is a date
    if (event.key === 'Tab') flushSync(typed.store)
    // With nothing open or typed, Escape passes through untouched, and Enter goes on to the
    // elements around the input.
    const isBusy = isOpen || typed.text !== undefined
    if (event.key === 'Enter') {
      typed.store()
      close()
    } else if (event.key === 'Escape' && isBusy) {
      handleEscape(event.currentTarget)
    } else if (event.key === 'ArrowDown') {
      // The first press opens the calendar and the next one moves the focus into it.
      if (isShown) enterPanel()
      else open()
    } else return
    event.preventDefault()
    // the dialog around it has the next Escape or Enter
    if (isBusy) event.stopPropagation()
  }

  function handleChevronClick() {
    if (isOpen) return close()
    frame.ref.current?.querySelector('input')?.focus()
    open()
  }

  return {
    frame,
    panelId,
    isLocked,
    isShown,
    text,
    mistake: typed.mistake,
    change,
    close,
    handleChevronClick,
    inputHandlers: {
      onChange: (event: ChangeEvent<HTMLInputElement>) => typed.type(event.target.value),
      onFocus: handleFocus,
      onBlur: handleBlur,
      // An input that already has the focus gets no focus event, so a click must be able to reopen
      // the calendar.
      onClick(event: MouseEvent<HTMLInputElement>) {
        open()
        element.onClick?.(event)
      },
      onKeyDown: handleKeyDown,
    },
  }
}

/**
 * The group receives the setter of this panel, which lets it change the open state from outside. A
 * locked input never opens.
 */
function useOpenPanel(canOpen: boolean) {
  const [isOpen, setIsOpen] = useState(false)
  const { setCurrent } = usePopoverGroup()
  return {
    isOpen,
    open() {
      if (!canOpen) return
      setIsOpen(true)
      setCurrent(setIsOpen)
    },
    close: useCallback(() => setIsOpen(false), []),
  }
}

/** How a stored value reads. */
function useShownValue(value: string | null | undefined, format: string): string {
  const { formatDate } = useLocale()
  const nameMetaValue = useEnumLabel(DateMetaValue)
  if (!value) return ''
  return isMetaValue(value) ? nameMetaValue(value) : formatDate(value, format)
}
