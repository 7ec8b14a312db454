/*
 * Offers the data fields in a select and puts the chosen one into the current editor at its
 * cursor. The select's value stays null, so it holds no choice of its own.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { Select } from '../select/Select'
import { useCurrentRichTextEditor } from './currentEditor'
import { InsertSelectBox } from './InsertSelectBox'
import './insertCommands'
import { useDataFieldOptions } from './useDataFieldOptions'

/** Inserts a value of the event that sends the message. */
export function DataFieldInsertSelect() {
  const { t } = useI18n('components.rich-text-editor')
  const { editor } = useCurrentRichTextEditor()
  const options = useDataFieldOptions()

  function insert(path: string | null) {
    const option = options.find(({ value }) => value === path)
    // A null or a path that is not among the options inserts nothing.
    if (!option) return
    const { value: fieldName, label, icon, group } = option
    editor.chain().focus().insertDataField({ fieldName, label, icon, group }).run()
  }

  return (
    <InsertSelectBox>
      <Select
        transparent
        placeholder={t('insert-data-field')}
        options={options}
        value={null}
        onChange={insert}
      />
    </InsertSelectBox>
  )
}
