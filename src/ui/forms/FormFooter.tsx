/*
 * Draws a form's button bar with that form's feedback above it, or the bar alone outside a form.
 * While mounted inside a form it reports through setFeedbackIsShown that the feedback is on
 * screen.
 */
import styled from '@emotion/styled'
import { type ReactNode, useLayoutEffect } from 'react'
import { largeLettersOnPhoneMedia } from '../layout/breakpoints'
import { ownProps, type SpaceProps, space, spaceProp } from '../theme/styles'
import { useFormContext } from './engine/context'
import { FormFeedback, type FormFeedbackProps } from './FormFeedback'

export interface FormFooterProps
  extends Pick<SpaceProps, 'padding'>,
    Pick<FormFeedbackProps, 'doNotShowErrorModal'> {
  /** The buttons share the whole width. */
  fullWidth?: boolean
  /** The buttons keep their size and stand at both ends. */
  spaced?: boolean
  noGap?: boolean
  children?: ReactNode
}

/** The bar with a form's buttons, below the form's feedback. */
export function FormFooter({ fullWidth = true, doNotShowErrorModal, children, ...look }: FormFooterProps) {
  const form = useFormContext()
  const setFeedbackIsShown = form?.setFeedbackIsShown
  // A layout effect sets the flag before the browser paints, and its cleanup clears it on unmount.
  // It depends on the setter alone, so a new form value with the same setter doesn't switch the
  // flag off and on.
  useLayoutEffect(() => {
    setFeedbackIsShown?.(true)
    return () => setFeedbackIsShown?.(false)
  }, [setFeedbackIsShown])
  return (
    <>
      {form && <FormFeedback doNotShowErrorModal={doNotShowErrorModal} />}
      <Bar {...look} fullWidth={fullWidth} data-foot-buttons>
        {children}
      </Bar>
    </>
  )
}

type BarLook = Pick<FormFooterProps, 'fullWidth' | 'spaced' | 'noGap' | 'padding'>

/**
 * With fullWidth alone the children grow to equal widths from a basis of 0; with spaced as well
 * the bar is still 100% wide, but they keep their size.
 */
const Bar = styled('div', ownProps())<BarLook>`
  flex: none;
  display: flex;
  /* in large letters a phone has no room for two buttons beside each other */
  flex-wrap: wrap;
  align-items: center;
  justify-content: ${({ spaced }) => (spaced ? 'space-between' : 'flex-end')};
  gap: ${({ noGap, theme }) => (noGap ? 0 : space(2)({ theme }))};
  padding: ${spaceProp('padding', [1, 3, 3])};
  ${({ fullWidth, spaced }) =>
    fullWidth && `width: 100%; ${spaced ? '' : '> * { flex: 1 1 0; justify-content: center; }'}`}

  ${largeLettersOnPhoneMedia} {
    padding-inline: ${space(1)};
  }
`
