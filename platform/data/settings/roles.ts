/*
 * Turns the industry catalogue into stored roles, and those roles into sets of shift types. The
 * roles that addRoles returns are the input of addShiftTypes, so they must exist first: each set
 * filters shifts by the ids of the roles in its industry. Both functions keep the catalogue
 * template and the industry next to what was stored, so that later steps need not look them up
 * again.
 */
import type { FilterQuery } from '@/core/filter/query'
import type { ShiftType } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'
import { type IndustryName, industries, type RoleTemplate, type ShiftTemplate } from '../catalogue/industries'
import { type Demo, dutch } from '../demo'
import { custom } from './attributes'

export interface DemoRole {
  id: RecordId
  template: RoleTemplate
  industry: IndustryName
}

export interface DemoShiftType {
  record: ShiftType
  template: ShiftTemplate
  industry: IndustryName
}

/** Matches the shifts with one of the roles. */
export const forRoles = (roles: readonly DemoRole[]): FilterQuery => ({
  logic: 'And',
  q: [{ key: 'role_id', type: 'ModelId', operator: 'IN', values: roles.map(({ id }) => id) }],
})

/** Matches the workers who say that they do this work. */
const forTrade = (title: string): FilterQuery => ({
  logic: 'And',
  q: [{ key: custom('beroepen'), type: 'Array', operator: 'IN', values: [title] }],
})

export function addRoles({ database, industries: names }: Demo): DemoRole[] {
  // An industry that is named twice adds its roles once: care, events, care becomes care, events,
  // in order of first appearance.
  const roles = [...new Set(names)].flatMap((industry) =>
    industries[industry].roles.map((template) => {
      const { id } = database.insert('roles', {
        title: dutch(template.title, template.english),
        icon: template.icon,
        is_archived: false,
        worker_filter: forTrade(template.title),
        salary_settings: { min_hourly_rate: 14, max_hourly_rate: 75 },
      })
      return { id, template, industry }
    }),
  )
  // Stays out of the returned list, so code that works from that list gives this archived role no
  // shifts, jobs or filters.
  database.insert('roles', {
    title: dutch('Vakantiekracht', 'Holiday worker'),
    internal_title: 'Vakantiekracht (oud)',
    is_archived: true,
    worker_filter: { q: [] },
    salary_settings: { allowed_labor_relations: ['Salaried'] },
  })
  return roles
}

export function addShiftTypes({ database, random }: Demo, roles: readonly DemoRole[]): DemoShiftType[] {
  // Taken from the roles and not from the demo's industries, so the filter of each set below has
  // at least one role id.
  const present = [...new Set(roles.map(({ industry }) => industry))]
  return present.flatMap((industry, index) => {
    const set = database.insert('shiftTypeSets', {
      title: industries[industry].shiftTypeSet,
      shift_filter: forRoles(roles.filter((role) => role.industry === industry)),
      sort_order: index + 1,
    })
    // The set is stored before its types because they carry its id. Without on-call hours in the
    // template, the three on-call attributes are null.
    return industries[industry].shifts.map((template) => ({
      template,
      industry,
      record: database.insert('shiftTypes', {
        shift_type_set_id: set.id,
        key: random.key(16),
        code: template.code,
        title: template.title,
        days_of_week: null,
        shift_attributes: {
          start_time: template.from,
          end_time: template.until,
          minutes_breaktime: template.minutesBreaktime,
          on_call_shift_type: template.onCall?.type ?? null,
          on_call_start_time: template.onCall?.from ?? null,
          on_call_end_time: template.onCall?.until ?? null,
        },
      }),
    }))
  })
}
