/*
 * Keeps a draft of the settings in local state, in which each control replaces one field and
 * leaves the others as they were. The button hands the whole draft to onChange. Columns are stored
 * by their index and shown by their label, and a cleared choice is stored as an empty list instead
 * of null.
 */
import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Select } from '@/ui/select/Select'
import type { SourceSettingsFormProps } from '../importTypes'
import { useImport } from '../state/useImport'

/** How the rows of a sheet are read; nothing changes before it is submitted. */
export function ExcelSourceSettingsForm({ settings, onChange }: SourceSettingsFormProps) {
  const { t } = useI18n('modules.imports.excel.settings')
  // Without source columns the select has no options.
  const { sourceColumns = [] } = useImport()
  // Only the settings of the first render count; a later change of the prop doesn't replace the
  // draft.
  const [edited, setEdited] = useState(settings)

  return (
    <Flex vertical gap={3} padding={3}>
      <FieldLayout
        label={t('use-header-as-value-for-columns.label')}
        info={t('use-header-as-value-for-columns.info')}
      >
        <Select<number[] | null>
          multiple
          nullable
          options={sourceColumns.map(({ index, label }) => ({ value: index, label }))}
          value={edited.useHeaderAsValueForColumns ?? []}
          onChange={(columns) => setEdited({ ...edited, useHeaderAsValueForColumns: columns ?? [] })}
        />
      </FieldLayout>
      <Toggle
        label={t('has-repeating-header-rows')}
        labelIcon="table-rows"
        isChecked={edited.hasRepeatingHeaderRows}
        onChange={(hasRepeatingHeaderRows) => setEdited({ ...edited, hasRepeatingHeaderRows })}
      />
      <Button label={t('submit')} icon="check" onClick={() => onChange(edited)} />
    </Flex>
  )
}
