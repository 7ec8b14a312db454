import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { getWorkerName } from '@/core/titles/personName'
import type { Shift } from '@/domain/records/shifts'
import { modelIcons } from '@/ui/icons/modelIcons'

/** What the lanes of a timetable stand for. */
export const TimetableSwimlaneType = registerEnum(
  'TimetableSwimlaneType',
  ['None', 'Location', 'Worker', 'Role', 'Job'],
  {
    // always loaded, and nothing is looked up in it
    None: { resource: 'attributeConfigurations', color: 'muted', icon: 'ban' },
    Location: {
      resource: 'locations',
      groupBy: 'location_id',
      color: 'primary',
      icon: modelIcons.location.icon,
    },
    Worker: { resource: 'workers', groupBy: 'worker_id', color: 'secondary', icon: modelIcons.worker.icon },
    Role: { resource: 'roles', groupBy: 'role_id', color: 'tertiary', icon: modelIcons.role.icon },
    Job: { resource: 'jobs', groupBy: 'job_id', color: 'info', icon: modelIcons.job.icon },
  },
)
export type TimetableSwimlaneType = KeyOf<typeof TimetableSwimlaneType>

const noName = '___'

/** Sorts the shifts of a day by their times, and then by the other party's name. */
export function getOrderKey(
  { starts_at, ends_at, worker, client }: Shift,
  type: TimetableSwimlaneType,
): string {
  const name = type === 'Worker' ? client?.name : worker && getWorkerName(worker)
  return `${starts_at}:${ends_at}:${name ?? noName}`
}
