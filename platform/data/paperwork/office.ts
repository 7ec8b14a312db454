/*
 * Adds the records of the office itself: saved views, reports, notes, chats with the assistant, a
 * scheduled action and the history of shifts. The exported functions don't depend on one another;
 * they insert rows, mostly in the planner's name, and return nothing. The history is worked out
 * backwards: from the present state of a shift it writes the changes that lead up to it, and ties
 * each change to a log entry shared by all changes of the same action and day.
 */
import type { FilterQuery } from '@/core/filter/query'
import type { GroupShiftsBy, ViewType } from '@/domain/records/enumKeys'
import type { ActionLog } from '@/domain/records/messages'
import type { ApiDateTime, RecordId } from '@/domain/records/values'
import { modelClassOf } from '../../tables'
import { addDays, addHours, atTime, earliest } from '../calendar'
import { type Demo, dutch, mostPaperwork } from '../demo'
import type { DemoClient } from '../people/clients'
import type { DemoStaff } from '../people/staff'
import type { DemoWorker } from '../people/workers'
import type { DemoShift } from '../shifts/shifts'

export function addViews({ database }: Demo, { planner }: DemoStaff): void {
  // The defaults make a view public and grouped by location; a view that wants another grouping
  // has to pass isPrivate too, as the role timetable does.
  const add = (
    title: string,
    type: ViewType,
    icon: string,
    filter: FilterQuery,
    isPrivate = false,
    groupShiftsBy: GroupShiftsBy = 'Location',
  ) =>
    database.insert('views', {
      title: dutch(title),
      is_private: isPrivate,
      icon,
      type,
      filter,
      view_options: { hideWeekend: false, calendarView: 'Week', groupShiftsBy },
      sort_order: 1,
      created_by_user_id: planner.id,
    })
  // A condition still without its key, which the view adds. The value is the word Today and not a
  // computed date, so the stored filter isn't tied to one day.
  const today = { type: 'Date' as const, operator: '=' as const, value: 'Today' }
  add('Diensten van vandaag', 'Shift', 'calendar-day', { q: [{ ...today, key: 'date' }] })
  add('Open in de provincie Utrecht', 'OpenShift', 'star', {
    q: [{ key: 'location_province', type: 'Array', operator: 'IN', values: ['UT'] }],
  })
  add('Agenda per rol', 'Timetable', 'calendar-week', { q: [] }, false, 'Role')
  add('Zzp’ers', 'Worker', 'id-badge', {
    q: [{ key: 'labor_relations', type: 'Array', operator: 'IN', values: ['SelfEmployed'] }],
  })
  // The one view here that is private to its maker.
  add(
    'Mijn klanten',
    'Client',
    'heart',
    { q: [{ key: 'name', type: 'Text', operator: 'LIKE', value: 'Zorg' }] },
    true,
  )
  add('Lopende vacatures', 'Job', 'briefcase', {
    q: [{ key: 'archived_at', type: 'DateTimeFlag', operator: '=', value: false }],
  })
}

export function addReports({ database }: Demo): void {
  // Nested relations are written in two ways: with a dot in joins (worker.user) and with a slash
  // in columns (worker/user). The $ entry holds the columns of the base model itself.
  database.insert('reportConfigurations', {
    title: 'Gewerkte diensten per klant',
    base_model: 'Shift',
    joins: ['client', 'worker', 'worker.user'],
    columns: {
      $: ['id', 'date', 'worker_rate', 'client_rate'],
      client: ['name'],
      'worker/user': ['first_name', 'last_name'],
    },
    filter: { q: [{ key: 'status', type: 'Array', operator: 'IN', values: ['Declared'] }] },
  })
  database.insert('reportConfigurations', {
    title: 'Kandidatenlijst',
    base_model: 'Worker',
    joins: ['user'],
    columns: { $: ['id', 'date_of_birth'], user: ['first_name', 'last_name', 'email'] },
    filter: null,
  })
}

export function addNotes(
  { database, today }: Demo,
  { planner }: DemoStaff,
  workers: readonly DemoWorker[],
  clients: readonly DemoClient[],
): void {
  // One helper serves workers and clients alike, because a note points at its subject by model
  // class and id together; the id alone would be ambiguous between the two tables.
  const add = (table: 'workers' | 'clients', id: RecordId, message: string, daysAgo: number) => {
    const at = atTime(addDays(today, -daysAgo), '16:20')
    database.insert('notes', {
      created_at: at,
      updated_at: at,
      category: 'Simple',
      message,
      model_type: modelClassOf(table),
      model_id: id,
      created_by_user_id: planner.id,
    })
  }
  // Each worker's note is a day older than the one before: the first dates from yesterday, the
  // twelfth from twelve days ago. Odd positions get the text about early shifts.
  for (const [index, { id }] of workers.slice(0, 12).entries()) {
    add(
      'workers',
      id,
      index % 2 ? 'Werkt het liefst vroege diensten.' : 'Heeft een fijne eerste dienst gehad.',
      index + 1,
    )
  }
  // Starts at two days ago, so the eighth client's note is nine days old.
  for (const [index, { id }] of clients.slice(0, 8).entries()) {
    add('clients', id, 'Belt liever voor negen uur ’s ochtends.', index + 2)
  }
}

/** Two conversations with the assistant; the first two messages of each are its instructions. */
export function addAiChats({ database, today }: Demo, { planner }: DemoStaff): void {
  const questions = [
    ['Wie kan morgen?', 'Bekijk de planning: kandidaten die beschikbaar zijn staan bovenaan.'],
    ['Tekst voor een vacature', 'Graag! *We zoeken een collega met hart voor de zorg.*'],
  ]
  // Both rows hold two texts, so the empty defaults don't come into play.
  for (const [index, [question = '', answer = '']] of questions.entries()) {
    // The first chat took place yesterday, the second the day before.
    const at = atTime(addDays(today, -index - 1), '11:00')
    const chat = database.insert('aiChats', {
      created_at: at,
      updated_at: at,
      conversation_title: question,
      created_by_user_id: planner.id,
    })
    const texts = ['Je helpt planners van een uitzendbureau.', 'Begrepen.', question, answer]
    // The role follows from the position: 0 and 2 are the user, 1 and 3 the assistant, so a text
    // added in between would turn the later roles around. All four rows share one time, which
    // means that only the order of insertion tells their sequence.
    for (const [position, content] of texts.entries()) {
      database.insert('aiChatMessages', {
        created_at: at,
        updated_at: at,
        ai_chat_id: chat.id,
        role: position % 2 ? 'assistant' : 'user',
        content,
        file_ids: [],
      })
    }
  }
}

export function addScheduledActions({ database }: Demo): void {
  // Minute 0 and hour 6, with a star for the rest, means every day at six in the morning.
  database.insert('scheduledActions', {
    action_class: 'App\\Actions\\Declarations\\AutoApproveDeclarations',
    action_parameters: {},
    cron_expressions: [{ minute: 0, hour: 6, dayOfMonth: '*', month: '*', dayOfWeek: '*' }],
  })
}

/** What happened to the shifts around today, with a log entry for each day's work of the planner. */
export function addShiftHistory(
  { database, today, now }: Demo,
  { planner }: DemoStaff,
  shifts: readonly DemoShift[],
): void {
  // Lives for one call of this function, so a second call would start new log entries.
  const logs = new Map<string, ActionLog>()
  const logOf = (action: string, at: ApiDateTime): ActionLog => {
    // The first ten characters of the time are its date. Two bookings on one day therefore share
    // an entry, which keeps the time of whichever came first; a booking on the next day opens a
    // new one.
    const key = `${action}/${at.slice(0, 10)}`
    const log =
      logs.get(key) ??
      database.insert('actionLogs', {
        created_at: at,
        updated_at: at,
        action_class: `App\\Actions\\Shifts\\${action}`,
        started_by_user_id: planner.id,
        started_at: at,
        completed_at: at,
        output: [{ type: 'Info', time: at.slice(11), message: 'Klaar' }],
        communicable_events_fired: action === 'BookShifts' ? ['Planning\\ShiftsBooked'] : [],
        payload: '{}',
      })
    logs.set(key, log)
    return log
  }
  // The log entry is found or inserted while the row is being put together, so its id exists
  // before the change refers to it.
  const add = (
    shift: DemoShift,
    action: string,
    at: ApiDateTime,
    changes: Record<string, [before: unknown, after: unknown]>,
    method = 'Update',
  ) =>
    database.insert('modelChanges', {
      created_at: at,
      method,
      changes,
      changed_at: at,
      model_type: modelClassOf('shifts'),
      model_id: shift.record.id,
      by_user_id: planner.id,
      action_log_id: logOf(action, at).id,
    })

  // Both bounds are strict: the window runs from nine days ago through nine days ahead.
  const recent = shifts.filter(
    ({ record }) => record.date > addDays(today, -10) && record.date < addDays(today, 10),
  )
  for (const shift of recent.slice(0, mostPaperwork)) {
    const { status, worker_id, created_at, updated_at } = shift.record
    const createdAt = created_at ?? now
    // Whatever its status is now, a shift begins as Open, and the later changes continue from
    // there.
    add(shift, 'CreateShiftBatch', createdAt, { status: [null, 'Open'] }, 'Create')
    if (worker_id) {
      // Booking follows twenty hours after creation, unless the last update was earlier. A shift
      // created at 09:00 and last updated at 15:00 that day is booked at 15:00, so the booking
      // doesn't come after the update that a declaration or cancellation is dated by.
      add(shift, 'BookShifts', earliest(addHours(createdAt, 20), updated_at ?? now), {
        status: ['Open', 'Booked'],
        worker_id: [null, worker_id],
      })
    }
    // The worker shows which step came before: with one the shift had been booked, without one it
    // was still open. This has to agree with the booking change above, or the chain of statuses
    // would have a gap.
    const before = worker_id ? 'Booked' : 'Open'
    if (status === 'Declared') {
      // The periods are read from the row in the database, not from the record at hand. When there
      // are none, the spread below gets 0 or undefined and adds no entry to the changes.
      const { on_call_active_periods: calls } = database.find('shifts', shift.record.id) ?? {}
      add(shift, 'DeclareShifts', updated_at ?? now, {
        status: [before, status],
        ...(calls?.length && { on_call_active_periods: [[], calls] }),
      })
    }
    if (status === 'Cancelled') add(shift, 'CancelShifts', updated_at ?? now, { status: [before, status] })
  }
}
