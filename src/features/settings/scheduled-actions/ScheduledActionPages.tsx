/*
 * Puts the scheduled action form on two pages: a plain form page for a new action, and a settings
 * page with a delete tab for an existing one.
 */
import type { ComponentProps } from 'react'
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import type { ScheduledAction } from '@/domain/records/messages'
import { useLatestRecord } from '@/shell/dataviews/useLatestRecord'
import { Page } from '@/shell/page/Page'
import { ScheduledActionForm } from './ScheduledActionForm'

type Props = ComponentProps<typeof ScheduledActionForm>
/**
 * The form's optional scheduledAction becomes required here.
 */
type EditProps = Props & { scheduledAction: ScheduledAction }

export const ScheduledActionCreatePage = ({ schedulableActions }: Props) => (
  <Page type="Form">
    <ScheduledActionForm schedulableActions={schedulableActions} />
  </Page>
)

export function ScheduledActionEditPage({ scheduledAction, schedulableActions }: EditProps) {
  // The page and the form get the same latest record, so a change to it reaches both at once.
  const latest = useLatestRecord('scheduled_actions', scheduledAction)
  return (
    <SettingsEditPage
      resource="scheduled_actions"
      model={latest}
      i18nPrefix="settings.scheduled-actions.edit"
      deleteTab="delete"
    >
      <ScheduledActionForm scheduledAction={latest} schedulableActions={schedulableActions} />
    </SettingsEditPage>
  )
}
