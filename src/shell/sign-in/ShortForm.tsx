import { useAtomValue } from 'jotai'
import { type ReactNode, useLayoutEffect } from 'react'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import type { FormApi } from '@/ui/forms/engine/form'
import { Form } from '@/ui/forms/Form'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'

interface ShortFormProps {
  form: FormApi
  children?: ReactNode
}

/** A form that fits on a phone, so that problems need no place but their fields. Browsers may fill it in. */
export const ShortForm = ({ form, children }: ShortFormProps) => (
  <Form form={form} formProps={{ autoComplete: 'on' }}>
    <Flex vertical gap={3}>
      {children}
      <Failure />
    </Flex>
  </Form>
)

/** Only what isn't about a field. */
function Failure() {
  const { atoms, setFeedbackIsShown } = useEnclosingForm('ShortForm')
  const failure = useAtomValue(atoms.submitErrorAtom)
  const fieldProblems = useAtomValue(atoms.validationErrorsSelector)
  useLayoutEffect(() => {
    setFeedbackIsShown?.(true)
    return () => setFeedbackIsShown?.(false)
  }, [setFeedbackIsShown])
  return Boolean(failure) && !Object.keys(fieldProblems).length && <Callout error={failure} />
}
