import type { ComponentProps } from 'react'
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { Page } from '@/shell/page/Page'
import { ScheduledActionForm } from './ScheduledActionForm'

type Props = ComponentProps<typeof ScheduledActionForm>

export const ScheduledActionCreatePage = ({ schedulableActions }: Props) => (
  <Page type="Form">
    <ScheduledActionForm schedulableActions={schedulableActions} />
  </Page>
)

export const ScheduledActionEditPage = (props: Props) => (
  <SettingsEditPage
    resource="scheduled_actions"
    model={props.scheduledAction}
    i18nPrefix="settings.scheduled-actions.edit"
    deleteTab="delete"
  >
    <ScheduledActionForm {...props} />
  </SettingsEditPage>
)
