/*
 * Makes or edits a set of shift types: a title, an optional shift filter and a list of types with
 * their times. The set passed in decides the mode: with one, its stored values fill the form and
 * an edit is sent, without one the form starts empty and a create is sent. Both end in the same
 * toast and redirect. Types are recognised by their key, not by their place in the list; the key
 * is what the removal question looks up, so it has to survive editing.
 */
import { pick } from 'es-toolkit'
import { useStore } from 'jotai'
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { ShiftFilterInput } from '@/blocks/settings/ordered-list/ShiftFilterInput'
import { useServerAction } from '@/core/actions/useServerAction'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { EditedShiftTypeSet, ShiftTypeSetFields } from '@/domain/actions/shiftTypeSets'
import { onCallShiftTypeKeys } from '@/domain/records/enumKeys'
import type { ShiftTypeSet } from '@/domain/records/rates'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelIcons } from '@/ui/icons/modelIcons'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { NewTypesNotice } from './NewTypesNotice'
import { RepeatedItemsField } from './RepeatedItemsField'
import { ShiftTypeFields } from './ShiftTypeFields'
import { useShiftTypeRemoval } from './useShiftTypeRemoval'

/**
 * Checks the length only: '22:00' passes, while the '' that a new type starts with is refused, so
 * both times must be filled in.
 */
const time = z.string().length(5)

/**
 * At least one type is needed, so a set whose last type was removed can't be sent. A code has one
 * to six characters. The on-call fields may be null or absent, but a time that is there needs its
 * five characters.
 */
const shiftTypeSetSchema = z.object({
  title: z.string().trim().min(1),
  shift_types: z
    .array(
      z.object({
        key: z.string(),
        code: z.string().min(1).max(6),
        title: z.string().min(2),
        days_of_week: z.array(z.number()).nullish(),
        shift_attributes: z.object({
          start_time: time,
          end_time: time,
          minutes_breaktime: z.number().optional(),
          on_call_shift_type: z.enum(onCallShiftTypeKeys).nullish(),
          on_call_start_time: time.nullish(),
          on_call_end_time: time.nullish(),
        }),
      }),
    )
    .min(1),
})

/**
 * A function, since each call has to give a key of its own. The on-call times start as null
 * because the schema takes null there, whereas '' would be refused.
 */
const createShiftType = () => ({
  key: crypto.randomUUID(),
  code: '',
  title: '',
  shift_attributes: {
    start_time: '',
    end_time: '',
    minutes_breaktime: 0,
    on_call_start_time: null,
    on_call_end_time: null,
  },
})

/** Without a set it makes a new one. */
export function ShiftTypeSetForm({ shiftTypeSet }: { shiftTypeSet?: ShiftTypeSet }) {
  const { t } = useI18n('modules.shift-types.form')
  const main = useBundleTranslator('main')
  const saved = {
    toastMessage: main('action.saved'),
    redirectTo: staffRoutes.settings('shiftTypeSets').index,
  }
  const createSet = useServerAction({ action: 'create_shift_type_set', ...saved })
  const editSet = useServerAction({ action: 'edit_shift_type_set', ...saved })
  // The memo keeps the same initial data until another set object comes in; without it each render
  // would hand the form a new object.
  const form = useForm<ShiftTypeSetFields>({
    initialData: useMemo(() => buildInitialData(shiftTypeSet), [shiftTypeSet]),
    validation: shiftTypeSetSchema,
    // The id comes after the spread, so that of the stored set wins over one in the form's data.
    onSubmit: (set) => (shiftTypeSet ? editSet({ ...set, id: shiftTypeSet.id }) : createSet(set)),
  })
  // Lets the removal handler read the form data at the moment of the click, so that the index is
  // looked up in the list as it is then.
  const store = useStore()
  const confirmRemoval = useShiftTypeRemoval(shiftTypeSet)
  return (
    <Form form={form}>
      <FormSection>
        <FormField name="title">
          <TextInput />
        </FormField>
      </FormSection>
      <FormSection title={t('filter.title')} icon="filter">
        <ShiftFilterInput name="shift_filter" label={t('filter.label')} except={['shift_type_id']} optional />
      </FormSection>
      <FormSection title={t('types.title')} icon="clipboard-list">
        {shiftTypeSet && <InfoMessage unimportant message={t('types.in-use')} />}
        <RepeatedItemsField
          name="shift_types"
          newItemData={createShiftType}
          newItemButtonLabel={t('add-type')}
          itemHeader={(index) => t('item-x', { x: index + 1 })}
          itemIcon={modelIcons.shiftType.icon}
          autoAddFirstItem={!shiftTypeSet}
          confirmRemoval={(index) =>
            confirmRemoval(store.get(form.atoms.formDataSelector).shift_types?.[index]?.key)
          }
        >
          <ShiftTypeFields />
        </RepeatedItemsField>
        {shiftTypeSet && <NewTypesNotice shiftTypeSet={shiftTypeSet} />}
      </FormSection>
      <FormActions />
    </Form>
  )
}

/**
 * Picks the fields that the form sends back. A type's own id and shift_type_set_id are dropped,
 * its key stays. A set without types gives an empty list, and without a filter the shift_filter
 * field is left out altogether.
 */
function buildInitialData(set?: ShiftTypeSet): Partial<EditedShiftTypeSet> {
  if (!set) return { title: '', shift_types: [] }
  return {
    ...{ id: set.id, title: set.title },
    ...(set.shift_filter && { shift_filter: set.shift_filter }),
    shift_types: (set.shift_types ?? []).map((type) =>
      pick(type, ['key', 'code', 'title', 'shift_attributes', 'days_of_week']),
    ),
  }
}
