import { isValidElement, type ReactElement, type ReactNode } from 'react'
import { Panel } from '@/ui/primitives/layout/Panel'
import { Form, type FormProps } from './Form'
import { FormActions, type FormActionsProps } from './FormActions'
import { FormDebugSection } from './FormDebugSection'

interface FormPanelProps extends Omit<FormProps, 'flex' | 'unstyled' | 'hideDebugSection'> {
  /** The footer: an element, or the props of the usual one. */
  actions?: ReactElement | FormActionsProps
  header?: ReactNode
}

/** A form that fills its parent: its fields scroll, its buttons stay in sight. */
export const FormPanel = ({ actions, header, children, ...form }: FormPanelProps) => (
  <Form {...form} flex hideDebugSection>
    <Panel
      header={header}
      footer={isValidElement(actions) ? actions : <FormActions padding={2} {...actions} />}
      gap={2}
    >
      {children}
      <FormDebugSection />
    </Panel>
  </Form>
)
