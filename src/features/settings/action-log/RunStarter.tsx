/*
 * Labels a run with its user, a deleted user or the system. The user is checked first; an id
 * without one, say 7, means that the person is gone, and only a run lacking both is the system's.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { UserLabel } from '@/domain/labels/UserLabel'
import type { ActionLog } from '@/domain/records/messages'
import { IconLabel } from '@/ui/primitives/IconLabel'

/** Who started a run: the log outlives the people in it. */
export function RunStarter({ run }: { run: Pick<ActionLog, 'started_by_user' | 'started_by_user_id'> }) {
  const { t } = useI18n('components.logs.action-log-list')
  const { started_by_user: user, started_by_user_id: id } = run
  if (user) return <UserLabel user={user} showUserType />
  return id ? (
    <IconLabel icon="user" color="muted" label={t('deleted-user', { id })} />
  ) : (
    <IconLabel icon="robot-astromech" color="muted" label={t('system')} />
  )
}
