import styled from '@emotion/styled'
import { useAtomValue } from 'jotai'
import {
  type ComponentProps,
  type KeyboardEvent,
  type ReactNode,
  type RefObject,
  type SubmitEvent,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { useOpenForm } from '@/core/routes/openForms'
import { ownProps, space } from '../theme/styles'
import { FormContext } from './engine/context'
import { FieldNameScope } from './engine/fieldName'
import type { FormApi } from './engine/form'
import { FormDebugSection } from './FormDebugSection'
import { FormFeedback } from './FormFeedback'
import { useIsFormPreview } from './FormPreview'
import { showFirstProblem } from './showFirstProblem'

export interface FormProps {
  form: FormApi
  /** Takes the place of the form's own submit. */
  onSubmit?: (event: SubmitEvent<HTMLFormElement>) => void
  formProps?: Omit<ComponentProps<'form'>, 'ref'>
  /** No more than a form element that fills its container. */
  unstyled?: boolean
  isBusy?: boolean
  /** Takes the remaining space and keeps its content within it. */
  flex?: boolean
  hideDebugSection?: boolean
  children?: ReactNode
}

/** Shows a form that `useForm` made; the fields below belong to it. */
export function Form(props: FormProps) {
  const { form, onSubmit, formProps, unstyled, isBusy, flex, hideDebugSection, children } = props
  const [feedbackIsShown, setFeedbackIsShown] = useState(false)
  const context = useMemo(() => ({ ...form, setFeedbackIsShown }), [form])
  const element = useRef<HTMLFormElement>(null)
  const isPreview = useIsFormPreview()
  const Element = unstyled ? PlainForm : FormElement
  useFirstProblem(form, element)
  useOpenForm()

  function handleSubmit(event: SubmitEvent<HTMLFormElement>) {
    // the form itself shows a failure; only callers that wait for the submit need to hear of it
    form.handleSubmit(event).catch(() => {})
  }

  return (
    <FormContext value={context}>
      <FieldNameScope clear>
        <Element
          ref={element}
          as={isPreview ? 'div' : undefined}
          flex={flex}
          autoComplete="off"
          noValidate
          onKeyDown={handleEnter}
          onSubmit={onSubmit ?? handleSubmit}
          {...formProps}
        >
          {children}
          {!feedbackIsShown && <FormFeedback isBusy={isBusy} />}
          {!hideDebugSection && <FormDebugSection />}
        </Element>
      </FieldNameScope>
    </FormContext>
  )
}

/**
 * Enter chooses a radio button or a switch, as Space does: the browser would send the form. In one of several rows it
 * only takes over what was typed: the others would be sent too, before anybody has looked at them.
 */
function handleEnter(event: KeyboardEvent<HTMLFormElement>) {
  const { target } = event
  // a form in a window over this one has done it already
  if (event.key !== 'Enter' || event.defaultPrevented || !(target instanceof HTMLInputElement)) return
  const isChoice = target.type === 'radio' || target.type === 'checkbox'
  if (isChoice || target.closest('[data-row]:not(:only-of-type)')) event.preventDefault()
  // a key that is held down chooses once, and a second click would take some choices back
  if (isChoice && !event.repeat && (target.type === 'checkbox' || !target.checked)) target.click()
}

/** Takes the user to the first field with a problem, whenever a submit is turned down. */
function useFirstProblem({ atoms }: FormApi, element: RefObject<HTMLElement | null>) {
  const refusalCount = useAtomValue(atoms.refusalCountAtom)
  const seen = useRef(refusalCount)
  useEffect(() => {
    if (seen.current === refusalCount) return
    seen.current = refusalCount
    queueMicrotask(() => element.current && showFirstProblem(element.current))
  }, [refusalCount, element])
}

/** In pixels: lines and inputs that are longer are hard to read. */
const readableWidth = 900

/** Tables, and columns that are marked with "data-wide", get all the room there is. */
const widthStyle = `
  :where(&:not([role='dialog'] *, :has(table, [role='table'], [data-wide]))) {
    max-width: ${readableWidth}px;
  }
`

const FormElement = styled('form', ownProps())<{ flex?: boolean }>`
  position: relative;
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  ${widthStyle}
  ${({ flex }) => flex && 'flex: 1 1 auto; min-height: 0; overflow: hidden;'}
`

const PlainForm = styled('form', ownProps())<{ flex?: boolean }>`
  position: relative;
  width: 100%;
  height: 100%;
`
