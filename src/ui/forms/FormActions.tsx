import type { ButtonProps } from '../buttons/Button'
import { FormFooter, type FormFooterProps } from './FormFooter'
import { SubmitButton } from './SubmitButton'

export interface FormActionsProps extends FormFooterProps {
  /** The submit button's props; false for none. */
  submit?: ButtonProps | false
}

/** A footer with the submit button, and the children after it. */
export const FormActions = ({ submit, children, ...footer }: FormActionsProps) => (
  <FormFooter {...footer}>
    {submit !== false && <SubmitButton {...submit} />}
    {children}
  </FormFooter>
)
