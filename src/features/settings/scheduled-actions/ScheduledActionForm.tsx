/*
 * Creates or edits a scheduled action: which action runs, with what parameters, and at what
 * moments. Choosing an action writes its class and the defaults of its parameters into the form,
 * and the parameter fields then follow that choice. On saving, the chosen class decides which
 * schema the data must meet and which parameters are sent. The form may hold values of several
 * actions at once, so anything that reads action_parameters has to narrow them down to the chosen
 * one.
 */
import { pick } from 'es-toolkit'
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { AttributeFields } from '@/domain/attributes/AttributeFields'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { buildAttributesSchema } from '@/domain/attributes/schema'
import type { SchedulableAction, ScheduledAction } from '@/domain/records/messages'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelToFormData } from '@/ui/forms/modelToFormData'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { Code } from '@/ui/primitives/text/Code'
import { Select } from '@/ui/select/Select'
import { CronExpressionListField } from './CronExpressionListField'

interface ScheduledActionFormProps {
  scheduledAction?: ScheduledAction
  /**
   * Both the options of the select and the parameter definitions come from this list, looked up by
   * name.
   */
  schedulableActions: readonly SchedulableAction[]
}

/** What an action is run with, too. */
const buildSchema = (action: SchedulableAction | undefined) =>
  z.object({
    action_class: z.string().min(5),
    action_parameters: z.preprocess(
      (parameters) => parameters ?? {},
      buildAttributesSchema({ attributes: action?.parameter_schema }),
    ),
  })

/** Which action of the platform runs by itself, and when. */
export function ScheduledActionForm({ scheduledAction, schedulableActions }: ScheduledActionFormProps) {
  const { t } = useI18n('modules.scheduled-actions')
  const main = useBundleTranslator('main')
  const findAction = (name: string) => schedulableActions.find((action) => action.name === name)
  // The initial data is rebuilt only when scheduledAction changes, so other renders hand over the
  // same object, while a record that a colleague has changed brings new data.
  const form = useSettingsRecordForm<ScheduledAction>('scheduledActions', {
    model: scheduledAction,
    toastMessage: main('action.saved'),
    initialData: useMemo(() => buildInitialData(scheduledAction), [scheduledAction]),
    // the form still holds what was filled in for the actions chosen before
    prepareData: (data) => {
      const own = flattenAttributes(findAction(data.action_class)?.parameter_schema).map(({ name }) => name)
      // the platform may know more of them than it tells
      const isSameAction = data.action_class === scheduledAction?.action_class
      // With days and channel stored and only days declared, both are sent as long as the action
      // is the stored one. After a switch to another action the stored names no longer count, and
      // only its declared parameters go along.
      const stored = isSameAction ? Object.keys(scheduledAction.action_parameters ?? {}) : []
      return { ...data, action_parameters: pick(data.action_parameters ?? {}, [...own, ...stored]) }
    },
    // The schema is built anew for each validation, since the parameters that are required depend
    // on the action chosen in that data.
    customValidateCallback: (data) => validateSchema(data, buildSchema(findAction(data.action_class))),
  })
  return (
    <Form form={form}>
      <FormSection>
        <ActionField actions={schedulableActions} />
        <ParameterFields actions={schedulableActions} />
      </FormSection>
      <FormSection title={t('form.schedule')} icon="calendar-circle">
        <CronExpressionListField name="cron_expressions" />
      </FormSection>
      <FormActions />
    </Form>
  )
}

function buildInitialData(scheduledAction?: ScheduledAction): Partial<ScheduledAction> {
  // A new action starts with an empty list, to which CronExpressionListField adds a first
  // expression.
  if (!scheduledAction) return { cron_expressions: [] }
  // without parameters the platform sends an empty list
  return { ...modelToFormData(scheduledAction), action_parameters: { ...scheduledAction.action_parameters } }
}

interface ActionFieldProps {
  actions: readonly SchedulableAction[]
}

function ActionField({ actions }: ActionFieldProps) {
  const { t } = useI18n('modules.scheduled-actions')
  const [chosen, setChosen] = useFieldValue<string | undefined>('action_class')
  const { setValue } = useEnclosingForm('ActionField')

  /** Another action may have parameters of the same names. One that a colleague has chosen comes with its own. */
  function handleChange(next: string) {
    // Picking the same action again would otherwise put the defaults over what was filled in.
    if (next === chosen) return
    setChosen(next)
    const action = actions.find(({ name }) => name === next)
    // Going from an action with 2 days to one whose default is 30 makes days 30. A parameter
    // without a default becomes null, so that it doesn't take over the value of a namesake.
    for (const { name, defaultValue } of flattenAttributes(action?.parameter_schema))
      setValue(`action_parameters.${name}`, defaultValue ?? null)
  }

  const options = actions.map(({ name }) => {
    // the platform may have actions that no text is about yet
    const meaning = t(`actions.${name.replaceAll('\\', '.')}`, { defaultValue: '' })
    // The label is an element, so the plain name is given separately for the search. The meta line
    // is left out when there is no text about the action.
    return {
      value: name,
      label: <Code>{name}</Code>,
      labelForSearch: name,
      meta: meaning ? [{ key: 'meaning', label: meaning }] : [],
    }
  })
  return (
    <FormField name="action_class">
      <Select options={options} value={chosen} onChange={handleChange} />
    </FormField>
  )
}

function ParameterFields({ actions }: ActionFieldProps) {
  const { t } = useI18n('modules.scheduled-actions')
  const chosen = useFormData<string>('action_class')
  const action = actions.find(({ name }) => name === chosen)
  // Nothing shows before an action is chosen, when it isn't in the list, or when it takes no
  // parameters.
  if (!action?.parameter_schema.length) return null
  // The key mounts the section afresh for another action, so fields of the same name don't carry
  // their local state over.
  return (
    <FormSection sub key={chosen} name="action_parameters" title={t('form.action-parameters')} icon="cogs">
      <AttributeFields attributes={action.parameter_schema} />
    </FormSection>
  )
}
