/*
 * Shows a form that picks a column of the template first and then a value for it. On submit the
 * value goes into the shared mapping atoms, where other steps can find it, and the form closes.
 * The value field and the submit button appear only once a column is chosen.
 */
import { useSetAtom } from 'jotai'
import { useI18n } from '@/core/i18n/useI18n'
import { useChange } from '@/core/util/useChange'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { useColumnMapping } from '../mapping/useColumnMapping'
import { useImportTemplateColumns } from '../state/useImportTemplateColumns'
import { toColumnOption } from './columnIcon'
import { DefaultValueInput } from './DefaultValueInput'

interface FixedValue {
  column: string
  value: unknown
}

/** Gives all rows the same value in one column. */
export function AddFixedValueForm({ onClose }: { onClose: () => void }) {
  const { word } = useI18n()
  const { atoms } = useColumnMapping()
  const setValues = useSetAtom(atoms.defaultValues)
  const setAdded = useSetAtom(atoms.addedValues)
  const options = useImportTemplateColumns().map(
    (column): SelectOption => ({
      ...toColumnOption(column),
      meta: [
        column.isRequired && { key: 'required', icon: 'star', color: 'attention', label: word('required') },
      ],
    }),
  )
  const form = useForm<FixedValue>({
    // The values are keyed by column name, so a second value for the same column replaces the
    // first, while the list of added names simply grows at its end.
    onSubmit({ column, value }) {
      setValues((values) => ({ ...values, [column]: value }))
      setAdded((columns) => [...columns, column])
      onClose()
    },
  })
  return (
    <Form form={form} hideDebugSection>
      <FormSection transparent>
        <FormField name="column">
          <Select options={options} />
        </FormField>
        <ValueField />
      </FormSection>
    </Form>
  )
}

/**
 * Zero and `false` count as filled in, so they can be submitted as fixed values; an empty list
 * can't.
 */
const isEmpty = (value: unknown) =>
  value === undefined || value === null || value === '' || (Array.isArray(value) && !value.length)

function ValueField() {
  const { t } = useI18n('modules.imports.mapping.default-values')
  const column = useFormData<string | undefined>('column')
  const [value, setValue] = useFieldValue('value')
  // what was entered for another column says nothing here
  useChange(column, () => setValue(null))
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!column) return null
  // The key gives each column an input of its own, so no inner state of the previous one is
  // carried along.
  return (
    <>
      <FormField name="value">
        <DefaultValueInput key={column} columnName={column} value={value} onChange={setValue} />
      </FormField>
      <FormActions submit={{ label: t('submit'), disabled: isEmpty(value) }} />
    </>
  )
}
