import type { ComponentProps } from 'react'
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { useApiQuery } from '@/core/actions/useApiQuery'
import type { ScheduledAction } from '@/domain/records/messages'
import { useIsOnScreen } from '@/shell/dataviews/useIsOnScreen'
import { Page } from '@/shell/page/Page'
import { ScheduledActionForm } from './ScheduledActionForm'

type Props = ComponentProps<typeof ScheduledActionForm>
type EditProps = Props & { scheduledAction: ScheduledAction }

export const ScheduledActionCreatePage = ({ schedulableActions }: Props) => (
  <Page type="Form">
    <ScheduledActionForm schedulableActions={schedulableActions} />
  </Page>
)

/** Milliseconds. */
const readEvery = 10_000

/** The store doesn't hold these, so no sync tells what a colleague saves: it is looked up now and then. */
function useLatestAction(opened: ScheduledAction): ScheduledAction {
  const enabled = useIsOnScreen()
  const uri = `/resources/scheduled_actions/${opened.id}`
  const options = { enabled, refetchInterval: readEvery, gcTime: 0 }
  const { records } = useApiQuery<ScheduledAction>(uri, undefined, options, true)
  return records?.[0] ?? opened
}

export function ScheduledActionEditPage({ scheduledAction, schedulableActions }: EditProps) {
  const latest = useLatestAction(scheduledAction)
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
