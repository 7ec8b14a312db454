/*
 * Tells in an illustrated message, with the page's own title in it, that there is nothing here
 * yet. The title goes into the translated text as a value, and the emphasis as a tag.
 */
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useMenuOnPhones } from '@/shell/navigation/useMenuOnPhones'
import { Page } from '@/shell/page/Page'
import { usePageTitle } from '@/shell/routes/usePageTitle'
import { Emphasis } from '@/shell/setup/Emphasis'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { Text } from '@/ui/primitives/text/Text'

/** A page that has nothing to show but its sub-pages, in the menu. */
export function WorkInProgressPage() {
  const { t } = useI18n('errors.work-in-progress')
  const title = usePageTitle()
  useMenuOnPhones()
  return (
    <Page type="Graphic">
      <IllustrationMessage image="WorkInProgress">
        <Text fontSize={2}>{t('content', { title }, { tags: [PrimaryEmphasis] })}</Text>
      </IllustrationMessage>
    </Page>
  )
}

/**
 * A const below its use is fine here: it is read when the page renders, after the module has
 * loaded.
 */
const PrimaryEmphasis = ({ children }: { children?: ReactNode }) => (
  <Emphasis variant="primary">{children}</Emphasis>
)
