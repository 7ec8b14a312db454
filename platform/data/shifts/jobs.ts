import type { User } from '@/core/auth/user'
import type { Job } from '@/domain/records/shifts'
import { addDays, atTime } from '../calendar'
import { industries } from '../catalogue/industries'
import { type Demo, dutch, richText } from '../demo'
import type { DemoLocation } from '../people/clients'
import { jobValues } from '../settings/attributes'
import type { DemoRole } from '../settings/roles'

/** A job at every other location; an old one is archived, and one has no shifts of its own. */
export function addJobs(
  { database, today }: Demo,
  locations: readonly DemoLocation[],
  roles: readonly DemoRole[],
  createdBy: User,
): Job[] {
  return locations
    .filter((_, index) => index % 2 === 0)
    .flatMap((location, index) => {
      const { industry } = location.client
      const role = roles.find((each) => each.industry === industry)
      if (!role) return []
      return database.insert('jobs', {
        title: dutch(industries[industry].job),
        internal_title: index % 5 === 1 ? `${location.client.record.name} (vast team)` : null,
        can_have_shifts: index % 7 !== 6,
        client_id: location.client.id,
        location_id: location.id,
        role_id: role.id,
        short_description: dutch(`Aan de slag als ${role.template.title.toLowerCase()} in een hecht team.`),
        description: richText(
          'Je werkt in een klein team, met ruimte voor eigen inbreng en vaste collega’s.',
        ),
        cost_center: location.record.cost_center,
        settings: {
          week_schedule: {
            same_for_all_days: true,
            days: [
              {
                day_of_week: 1,
                start_time: '08:00',
                end_time: '16:30',
                minutes_breaktime: 30,
                number_of_workers: 1,
              },
            ],
          },
        },
        archived_at: index % 8 === 7 ? atTime(addDays(today, -20), '16:00') : null,
        created_by_user_id: createdBy.id,
        ...jobValues,
      })
    })
}
