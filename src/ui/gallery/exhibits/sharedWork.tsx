/*
 * Tries out two situations in which something changes under a user's hands. In the first, buttons
 * replace the record behind an open form, which takes each new record as its initial data. In the
 * second, a page asks for confirmation, at once or after a delay, while buttons hide that page or
 * remove it. Neither needs a server: the record and the page shown are plain React state.
 */
import { useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Text } from '@/ui/primitives/text/Text'
import { Button } from '../../buttons/Button'
import { LinkButton } from '../../buttons/LinkButton'
import { FeedbackProvider } from '../../feedback/FeedbackProvider'
import { PageFeedback } from '../../feedback/PageFeedback'
import { useFieldArray } from '../../forms/engine/useFieldArray'
import { useForm } from '../../forms/engine/useForm'
import { Form } from '../../forms/Form'
import { FormField } from '../../forms/FormField'
import { FormSection } from '../../forms/FormSection'
import { Hideable } from '../../overlays/Hideable'
import type { Exhibit } from '../exhibit'

interface Job {
  title: string
  wage: number
  tasks: { id: number; name: string }[]
}

const job: Job = {
  title: 'Kok',
  wage: 14.5,
  tasks: ['Koken', 'Afwassen', 'Bestellen'].map((name, index) => ({ id: index + 1, name })),
}

/**
 * Each function goes to setRecord as an updater, so it gets the latest record and must return a
 * new one without altering the old; toReversed and slice copy the list. The keys are the button
 * labels.
 */
const changes: { [label: string]: (job: Job) => Job } = {
  'Een collega geeft meer loon': ({ wage, ...rest }) => ({ ...rest, wage: wage + 1 }),
  'keert de taken om': ({ tasks, ...rest }) => ({ ...rest, tasks: tasks.toReversed() }),
  'schrapt de eerste taak': ({ tasks, ...rest }) => ({ ...rest, tasks: tasks.slice(1) }),
  'voegt een taak toe': ({ tasks, ...rest }) => {
    // One above the highest id: 1, 2, 3 gives 4. The 0 covers an empty list, where Math.max would
    // otherwise return -Infinity; the id is then 1.
    const id = Math.max(0, ...tasks.map((task) => task.id)) + 1
    return { ...rest, tasks: [{ id, name: `Taak ${id}` }, ...tasks] }
  },
}

function Tasks() {
  // Rows are keyed by the hook's ids but named by position: when the first row goes, '1.name'
  // becomes '0.name', while the key tells React which row is which.
  const { itemIds, append, remove } = useFieldArray({ name: 'tasks' })
  return (
    <FormSection title="Taken" name="tasks" sub>
      {itemIds.map((id, index) => (
        <FieldRow key={id} widths={[1, 0.15]}>
          <FormField name={`${index}.name`} label={`Taak ${index + 1}`} hideLabel>
            <TextInput />
          </FormField>
          <LinkButton icon="trash" color="danger" label="Weg" onClick={() => remove(index)} />
        </FieldRow>
      ))}
      <LinkButton icon="plus" label="Nog een taak" onClick={() => append({ name: '' })} />
    </FormSection>
  )
}

/** What someone has changed stays; the rest follows the record. */
function FollowingForm() {
  // Plays the part of the stored record: the buttons change it, and submitting replaces it by the
  // form's data, which comes back as initialData.
  const [record, setRecord] = useState(job)
  const form = useForm<Job>({ initialData: record, onSubmit: setRecord })
  return (
    <Form form={form}>
      <Flex gap={2} wrap>
        {Object.entries(changes).map(([label, change]) => (
          <Button key={label} plain size="small" label={label} onClick={() => setRecord(change)} />
        ))}
      </Flex>
      <FormSection>
        <FieldRow>
          <FormField name="title" label="Titel">
            <TextInput />
          </FormField>
          <FormField name="wage" label="Uurloon">
            <CurrencyInput />
          </FormField>
        </FieldRow>
        <Tasks />
      </FormSection>
    </Form>
  )
}

/**
 * The two seconds asked for below leave time to hide or leave the page before the question comes.
 */
const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

function AskingPage() {
  const feedback = useFeedback()
  const [answer, setAnswer] = useState<unknown>()
  // Without a feedback context this gives undefined, which the page prints just as it does before
  // the first answer.
  const ask = () => feedback?.showConfirmDialog('Wil je de dienst annuleren?')
  return (
    <Flex gap={2} alignItems="center">
      <Button label="Vraag" onClick={async () => setAnswer(await ask())} />
      <Button label="Vraag straks" plain onClick={() => wait(2000).then(ask).then(setAnswer)} />
      <Text>Antwoord: {String(answer)}</Text>
    </Flex>
  )
}

/** The questions of a page wait while another one shows, and go unanswered when it is left. */
function Pages() {
  // On 'other' the page is hidden but stays mounted, so its answer is kept; on 'none' it is
  // unmounted and its state is lost.
  const [shown, setShown] = useState<'page' | 'other' | 'none'>('page')
  return (
    <Flex vertical gap={3}>
      <Flex gap={2}>
        <Button label="Deze pagina" size="small" onClick={() => setShown('page')} />
        <Button label="Een andere" size="small" onClick={() => setShown('other')} />
        <Button label="Weg van de pagina" size="small" onClick={() => setShown('none')} />
      </Flex>
      {shown !== 'none' && (
        <div hidden={shown === 'other'}>
          <Hideable isHidden={shown === 'other'}>
            <PageFeedback>
              <AskingPage />
            </PageFeedback>
          </Hideable>
        </div>
      )}
    </Flex>
  )
}

export const exhibits: Exhibit[] = [
  { name: 'Form that follows its record', Component: FollowingForm },
  {
    name: 'Questions of a page',
    Component: () => (
      <FeedbackProvider>
        <Pages />
      </FeedbackProvider>
    ),
  },
]
