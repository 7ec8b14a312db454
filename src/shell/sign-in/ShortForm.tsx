import { uniq } from 'es-toolkit'
import { useAtomValue } from 'jotai'
import { type ReactNode, useEffect, useLayoutEffect, useRef } from 'react'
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

/** Only what no field says. */
function Failure() {
  const { atoms, setFeedbackIsShown } = useEnclosingForm('ShortForm')
  const failure = useAtomValue(atoms.submitErrorAtom)
  const fieldProblems = useAtomValue(atoms.validationErrorsSelector)
  const otherProblems = Object.values(useAtomValue(atoms.otherErrorsAtom)).flat()
  const element = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    setFeedbackIsShown?.(true)
    return () => setFeedbackIsShown?.(false)
  }, [setFeedbackIsShown])
  useEffect(() => {
    // on a phone the button may be the last that is seen
    if (failure) element.current?.scrollIntoView?.({ block: 'nearest' })
  }, [failure])
  if (!failure || (!otherProblems.length && Object.keys(fieldProblems).length)) return null
  const reasons = uniq(otherProblems.map(({ message }) => message))
  return (
    <Flex ref={element} vertical gap={2}>
      {reasons.length ? (
        reasons.map((reason) => <Callout key={reason} error={reason} />)
      ) : (
        <Callout error={failure} />
      )}
    </Flex>
  )
}
