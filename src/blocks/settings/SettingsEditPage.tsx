import type { ComponentProps, ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useRoute } from '@/core/routes/useRoute'
import type { PlatformRecord } from '@/core/store/record'
import { DeleteModelForm } from '@/shell/deleteModel/DeleteModelForm'
import { useReadPageAfterSync } from '@/shell/routes/useReadPageAfterSync'
import { Tab } from '@/ui/tabs/Tab'
import { TabbedRoutePage } from './TabbedRoutePage'

interface SettingsEditPageProps {
  /** As in the path of the API, for example "cost_components". */
  resource: string
  /** The record that the page is about; one without can't be deleted. */
  model: PlatformRecord | null | undefined
  /** Where the titles of the tabs stand. */
  i18nPrefix?: string
  /** The address of the tab that deletes the record. */
  deleteTab?: string
  /** Where to go once the record is deleted; by default to the list. */
  redirectTo?: string
  layoutProps?: ComponentProps<typeof TabbedRoutePage>
  /** Draws the question whether to delete it, below who notices. */
  renderUsage?: (question: ReactNode) => ReactNode
  /** The form. */
  children: ReactNode
}

/** The page of one record of the settings: its form, and a tab to delete it. */
export function SettingsEditPage({
  resource,
  model,
  i18nPrefix = `staff.${resource.replaceAll('_', '-')}.edit`,
  deleteTab = 'verwijderen',
  redirectTo,
  layoutProps,
  renderUsage = (question) => question,
  children,
}: SettingsEditPageProps) {
  const { t, word } = useI18n(i18nPrefix)
  const { path: indexPath } = useRoute('..')
  useReadPageAfterSync(resource, model?.id)
  return (
    <TabbedRoutePage {...layoutProps}>
      <Tab id="wijzigen" icon="edit" title={t('tabs.edit', { defaultValue: word('edit') })}>
        {children}
      </Tab>
      {model && (
        <Tab
          id={deleteTab}
          icon="trash"
          iconColor="danger"
          title={t('tabs.delete', { defaultValue: word('delete') })}
          secondary
        >
          {renderUsage(
            <DeleteModelForm model={model} resource={resource} onDeleted={() => redirectTo ?? indexPath} />,
          )}
        </Tab>
      )}
    </TabbedRoutePage>
  )
}
