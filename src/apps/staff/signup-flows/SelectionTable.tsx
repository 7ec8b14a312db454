/*
 * Edits a list in the form as a table with a row per item, and a select below it that adds new
 * ones. The field array supplies the row ids and the append and remove actions, while the values
 * are read separately from the form data under the same name. Inputs in a row use short names,
 * which the surrounding FieldNameScope completes with the list name and the row's index. The
 * caller decides which keys an item has, so the table itself knows nothing of attributes or
 * documents.
 */
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { PlainIconButton } from '@/ui/buttons/PlainIconButton'
import { FieldNameScope } from '@/ui/forms/engine/fieldName'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import type { IconName } from '@/ui/icons/iconNames'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { TranslatableInput } from '@/ui/inputs/translations/TranslatableInput'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { ScrollBox } from '@/ui/primitives/layout/ScrollBox'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { StyledTable } from '@/ui/table/StyledTable'

interface SelectionTableProps {
  /** Of the list in the form. */
  name: string
  /** Where the texts stand. */
  namespace: string
  /** The field of an item that says what is asked for. */
  idField: string
  /**
   * The boolean field of an item that the toggle in the row writes to.
   */
  requiredField: string
  /** All that can be asked for; those in the list are not offered again. */
  options: readonly SelectOption[]
  /**
   * Starting values of an added item, without its id. They are spread after the id, so a key equal
   * to `idField` would overwrite the choice.
   */
  newItem: object
  /** A column of its own, before that of required. */
  extra?: { header: string; input: ReactNode }
}

/** What a signup asks for, each with an explanation and whether it must be given. */
export function SelectionTable({
  name,
  namespace,
  idField,
  requiredField,
  options,
  newItem,
  extra,
}: SelectionTableProps) {
  const { t, word } = useI18n(namespace)
  const { itemIds, append, remove } = useFieldArray({ name, staysWhenHidden: true })
  const items = useFormData<Record<string, unknown>[] | undefined>(name)
  // Runs over the row ids and not over the values, as these may be undefined. With two rows and
  // `[{ name: 'size' }]` as data it gives `['size', undefined]`, which still hides `size` from the
  // select.
  const chosen = itemIds.map((_, index) => items?.[index]?.[idField])
  // The select is held at null, so it works as an add button and shows its placeholder again after
  // a choice. The id on the name cell is what the delete button refers to with `aria-describedby`,
  // so that a screen reader tells which item it removes.
  return (
    <Flex vertical gap={2}>
      {itemIds.length ? (
        <ScrollBox height="none">
          <StyledTable fluid noWrap>
            <thead>
              <tr>
                <th>{word('name')}</th>
                <th>{t('info')}</th>
                {extra && <th>{extra.header}</th>}
                <th>{t('required')}</th>
                <th />
              </tr>
            </thead>
            <tbody>
              {itemIds.map((id, index) => (
                <tr key={id} data-row>
                  <FieldNameScope name={`${name}.${index}`}>
                    <td id={id}>
                      <ItemName field={idField} options={options} />
                    </td>
                    <td className="input" style={{ minWidth: 240 }}>
                      <TranslatableInput name="info" icon="info-circle" aria-label={t('info')} />
                    </td>
                    {extra && <td className="input">{extra.input}</td>}
                    <td>
                      <Toggle name={requiredField} label={t('required')} />
                    </td>
                    <td>
                      <PlainIconButton
                        icon="trash"
                        title={word('delete')}
                        aria-describedby={id}
                        onClick={() => remove(index)}
                      />
                    </td>
                  </FieldNameScope>
                </tr>
              ))}
            </tbody>
          </StyledTable>
        </ScrollBox>
      ) : (
        <NoContent message={t('empty')} />
      )}
      <Select
        aria-label={t('add-placeholder')}
        placeholder={t('add-placeholder')}
        icon="plus-circle"
        value={null}
        options={options.filter(({ value }) => !chosen.includes(value))}
        onChange={(value) => append({ [idField]: value, ...newItem })}
      />
    </Flex>
  )
}

/** Also of what no longer exists, so that it can be removed. */
function ItemName({ field, options }: { field: string; options: readonly SelectOption[] }) {
  const [value] = useFieldValue<string | number>(field)
  // Compared strictly, so an option value has to be of the same type as the stored id: `7` doesn't
  // match `'7'`.
  const option = options.find((one) => one.value === value)
  // A string id, such as an attribute's name, is still readable without its option. A number would
  // say nothing to the reader, so that becomes NOT FOUND.
  const storedName = typeof value === 'string' ? value : 'NOT FOUND'
  return <IconLabel icon={option?.icon as IconName} label={option?.label ?? storedName} />
}
