/*
 * Lists the missing texts by key and place, and hands the chosen one back to its caller.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { List } from '@/ui/lists/List'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import type { MissingText } from './watchTexts'

interface MissingTextsWindowProps {
  texts: MissingText[]
  onChoose: (missing: MissingText) => void
  onClose: () => void
}

export function MissingTextsWindow({ texts, onChoose, onClose }: MissingTextsWindowProps) {
  const t = useBundleTranslator('main.avatar-menu')
  return (
    <Modal onClose={onClose}>
      <Window size="md" icon="text-size" title={t('missing-texts', { count: texts.length })}>
        <List
          items={texts.map((missing) => {
            // For the bundle staff with prefix pages, the path title shows under staff.pages and
            // gets the key staff.pages.title. Without a prefix the place is just the bundle's
            // name.
            const { name, prefix } = missing.bundle
            const place = prefix ? `${name}.${prefix}` : name
            return {
              key: `${place}.${missing.path}`,
              title: missing.path,
              subTitle: place,
              onClick: () => onChoose(missing),
            }
          })}
        />
      </Window>
    </Modal>
  )
}
