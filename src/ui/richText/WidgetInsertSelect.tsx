/*
 * Lists the widgets of the surrounding message event in a select and inserts the chosen one
 * through the current editor. Without an event, or with one that has no widgets, it renders
 * nothing.
 */
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { toIconName } from '../icons/toIconName'
import { Select } from '../select/Select'
import { useCurrentRichTextEditor } from './currentEditor'
import { InsertSelectBox } from './InsertSelectBox'
import './insertCommands'
import { useMessageEvent } from './messageEvent'

/** Inserts a block that the server fills with data of the event that sends the message. */
export function WidgetInsertSelect() {
  const { t } = useI18n('components.rich-text-editor')
  const { editor } = useCurrentRichTextEditor()
  const widgets = useMessageEvent()?.widgets ?? []
  if (!widgets.length) return null

  function insert(chosen: string | null) {
    // The select hands over an id or null; when no widget matches, the text stays as it is.
    const widget = widgets.find(({ id }) => id === chosen)
    if (!widget) return
    const {
      id,
      title,
      icon,
      data_paths: [dataPath = null],
    } = widget
    // Carries the first data path only; a widget whose list is empty gets null instead.
    editor.chain().focus().insertWidget({ id, title, icon, dataPath }).run()
  }

  // The value stays null, so that the select works as a menu and the same widget can be inserted
  // twice.
  return (
    <InsertSelectBox>
      <Select
        transparent
        placeholder={t('insert-widget')}
        options={widgets.map(({ id, title, icon, color }) => ({
          value: id,
          label: title,
          icon: toIconName(icon ?? undefined),
          color: color as ThemeColorName | undefined,
        }))}
        value={null}
        onChange={insert}
      />
    </InsertSelectBox>
  )
}
