/*
 * Shows a message in a modal window and turns its buttons, Enter and Escape into an answer for the
 * caller. The button list becomes actions, the first of which is the primary one. Enter is handled
 * apart from the buttons, so that it also works when the focus is elsewhere in the dialog, yet a
 * focused button keeps its own press. Closing the modal answers false unless the caller's modal
 * props replace that handler.
 */
import styled from '@emotion/styled'
import { useLayoutEffect, useRef } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { ActionFooter } from '../actions/ActionFooter'
import type { Action, DialogProps } from '../actions/action'
import { useKeyboardShortcut } from '../keyboard/useKeyboardShortcut'
import { mediaBelow } from '../layout/breakpoints'
import { surfaceBackground } from '../theme/styles'
import { Modal } from '../windows/Modal'
import { ModalMessage } from '../windows/ModalMessage'
import { Window, type WindowProps } from '../windows/Window'
import { WindowBanner } from '../windows/WindowBanner'
import { WindowSection } from '../windows/WindowSection'
import { toDialogActions } from './dialogButtons'
import { useIsHelpOffered } from './offeredHelp'

const errorWindow: WindowProps = { titleColor: 'danger', icon: 'exclamation-triangle' }

/** A message with a row of buttons, of which the pressed one is the answer. */
export function Dialog({
  message,
  title,
  buttons = ['Confirm'],
  onResult,
  isError = false,
  card,
  modal,
  disableEnterToConfirm = false,
  children,
}: DialogProps) {
  const word = useBundleTranslator('words')
  const errorText = useBundleTranslator('errors')
  const isHelpOffered = useIsHelpOffered()
  const [primary, ...secondary] = toDialogActions(buttons, onResult, word)
  const [first] = buttons
  // Decides what Enter does: an own action runs through a click on the primary button, without an
  // answer from here. Otherwise Enter answers with true alone, whereas a click also passes the
  // key, index and label.
  const hasOwnAction = typeof first === 'object' && Boolean(first.action)
  // Later spreads win: an error replaces the title given by the caller, and card can override
  // both.
  const frame: WindowProps = {
    size: 'md',
    title,
    ...(isError && { ...errorWindow, title: errorText('title') }),
    ...card,
  }

  const foot = useRef<HTMLDivElement>(null)
  // a low window has scrolled to the button with the focus, past the message
  useLayoutEffect(() => {
    // The footer's parent is taken to be the scrolling element, so the footer must stay a direct
    // child of it.
    const body = foot.current?.parentElement
    if (body && foot.current?.contains(document.activeElement)) body.scrollTop = 0
  }, [])

  return (
    <Modal closeOnEscape onClose={() => onResult?.(false)} {...modal}>
      <Window {...frame}>
        {message && (
          <WindowSection padding={frame.title ? undefined : 3}>
            <ModalMessage isTitle={!frame.title} source={message} />
          </WindowSection>
        )}
        {children}
        <Foot ref={foot}>
          <Buttons
            primary={primary}
            secondary={secondary}
            onEnter={
              disableEnterToConfirm
                ? undefined
                : (button) => (hasOwnAction ? button?.click() : onResult?.(true))
            }
          />
        </Foot>
        {isError && isHelpOffered && <WindowBanner icon="user-visor" message={errorText('hint')} />}
      </Window>
    </Modal>
  )
}

interface ButtonsProps {
  /**
   * Undefined when the list of buttons is empty.
   */
  primary: Action | undefined
  secondary: Action[]
  /** Gets the primary button. */
  onEnter: ((button: HTMLButtonElement | null) => void) | undefined
}

/**
 * Elements that act on Enter themselves.
 */
const pressable = 'button, a, summary, select, [role="button"]'

function Buttons({ primary, secondary, onEnter }: ButtonsProps) {
  const primaryButton = useRef<HTMLButtonElement>(null)

  function handleEnter(event: KeyboardEvent) {
    // a key that is held down began somewhere else
    if (event.repeat) return
    // Looks upwards from the target, so an icon inside a button counts as the button. Returning
    // false leaves the key to that element; answering here as well would give two results for one
    // press.
    const isOnControl = event.target instanceof Element && event.target.closest(pressable)
    if (isOnControl || !onEnter) return false
    onEnter(primaryButton.current)
  }
  useKeyboardShortcut('enter', handleEnter)

  return (
    <ActionFooter
      action={primary}
      secondaryActions={secondary}
      primaryRef={primaryButton}
      autoFocus={Boolean(onEnter)}
    />
  )
}

/** A long message is read from its start, with the buttons in sight; on a phone they are where the thumb is. */
const Foot = styled.div`
  flex: none;
  position: sticky;
  bottom: 0;
  background: ${surfaceBackground('Window')};

  ${mediaBelow('sm')} {
    margin-top: auto;
  }

  /* in sight, they would leave the message no room there */
  @media (max-height: 12em) {
    position: static;
  }
`
