/*
 * Stores demo jobs for half of the locations, with titles drawn from the catalogue and one shared
 * description in rich text. Jobs are inserted one at a time, and each new title is checked against
 * those already in the database, so the order of the locations influences which titles they get.
 */
import { lowerFirst } from 'es-toolkit/string'
import type { User } from '@/core/auth/user'
import type { Job } from '@/domain/records/shifts'
import type { TranslatedRichText } from '@/domain/records/templates'
import type { RichTextDocument } from '@/ui/richText/document'
import { addDays, atTime } from '../calendar'
import { industries } from '../catalogue/industries'
import { cycle, type Demo, dutch } from '../demo'
import type { DemoLocation } from '../people/clients'
import { jobValues } from '../settings/attributes'
import type { DemoRole } from '../settings/roles'

const write = (text: string, ...marks: string[]): RichTextDocument => ({
  type: 'text',
  text,
  marks: marks.map((type) => ({ type })),
})

const paragraph = (...content: RichTextDocument[]): RichTextDocument => ({ type: 'paragraph', content })

const tasks = [
  'Je draait mee met een vast team',
  'Je kiest zelf op welke dagen je komt',
  'Je eerste dienst loop je met een collega mee',
]

const description: TranslatedRichText = {
  nl: {
    type: 'doc',
    content: [
      paragraph(
        write('Je werkt in een '),
        write('klein team', 'bold'),
        write(', met ruimte voor eigen inbreng en vaste collega’s.'),
      ),
      {
        type: 'bulletList',
        content: tasks.map((task) => ({ type: 'listItem', content: [paragraph(write(task))] })),
      },
      paragraph(write('Vragen? Bel gerust even met de planning.', 'italic')),
    ],
  },
}

/** The next title for a town that no other job has. */
function inventTitle({ client, address }: DemoLocation, index: number, taken: readonly Job[]): string {
  const { jobs } = industries[client.industry]
  // Lists as many candidates as the industry has job titles, starting at a position that depends
  // on the index, so that neighbouring jobs do not all begin with the same one.
  const titles = jobs.map((_, step) => `${cycle(jobs, index + step)} in ${address.city}`)
  // If all candidates are taken, cycle(titles, 0) is used.
  return titles.find((title) => taken.every((job) => job.title.nl !== title)) ?? cycle(titles, 0)
}

/** A job at every other location; an old one is archived, and one has no shifts of its own. */
export function addJobs(
  { database, today }: Demo,
  locations: readonly DemoLocation[],
  roles: readonly DemoRole[],
  createdBy: User,
): Job[] {
  // The second index counts only the locations that are left: locations 0, 2 and 4 become 0, 1 and
  // 2. The remainders below work on that count, so the first job that cannot have shifts has index
  // 6 and belongs to location 12, and the first archived one has index 7 and belongs to location
  // 14.
  return locations
    .filter((_, index) => index % 2 === 0)
    .flatMap((location, index) => {
      const { industry } = location.client
      const role = roles.find((each) => each.industry === industry)
      // The empty array makes flatMap skip a location whose industry has no role.
      if (!role) return []
      return database.insert('jobs', {
        title: dutch(inventTitle(location, index, database.all('jobs'))),
        internal_title: index % 5 === 1 ? `${location.client.record.name} (vast team)` : null,
        can_have_shifts: index % 7 !== 6,
        client_id: location.client.id,
        location_id: location.id,
        role_id: role.id,
        short_description: dutch(`Aan de slag als ${lowerFirst(role.template.title)} in een hecht team.`),
        description,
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
