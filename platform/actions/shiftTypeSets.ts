/*
 * Lets staff create and edit sets of shift types. A set and its types are separate records, so
 * both actions write the set first and then leave the types to storeTypes, which brings the stored
 * ones in line with the list that was sent.
 */
import { z } from 'zod'
import type { FilterQuery } from '@/core/filter/query'
import { isFilterQuery } from '@/core/filter/query'
import { onCallShiftTypeKeys } from '@/domain/records/enumKeys'
import type { RecordId } from '@/domain/records/values'
import { lastInOrder } from '../server/records/resources'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'

/**
 * Hours take two digits and stop at 23:59, so 7:00 and 24:00 are both refused.
 */
const time = z.string().regex(/^([01]\d|2[0-3]):[0-5]\d$/, 'Vul een tijd in.')

/**
 * The key ties a sent type to its stored record; code and title may change freely without losing
 * that tie. A break that isn't given is stored as 0 minutes.
 */
const shiftType = z.object({
  key: z.string().min(1),
  code: z.string().min(1, 'Vul een code in.').max(6, 'Een code heeft hooguit zes tekens.'),
  title: z.string().min(2, 'Vul een titel in.'),
  days_of_week: z.array(z.number().int().min(0).max(6)).nullish(),
  shift_attributes: z.object({
    start_time: time,
    end_time: time,
    minutes_breaktime: z.number().min(0).max(360).default(0),
    on_call_shift_type: z.enum(onCallShiftTypeKeys).nullish(),
    on_call_start_time: time.nullish(),
    on_call_end_time: time.nullish(),
  }),
})

const setFields = z.object({
  title: z.string().min(1, 'Vul een titel in.'),
  shift_filter: z.custom<FilterQuery>(isFilterQuery).nullish(),
  shift_types: z.array(shiftType).min(1, 'Voeg een diensttype toe.'),
})

/** A type that stays keeps its record: shifts and rates know it by that. */
function storeTypes(
  { database }: ActionContext,
  shift_type_set_id: RecordId,
  types: readonly z.infer<typeof shiftType>[],
) {
  // This list is read once, before anything changes, and serves both loops: what is missing from
  // the sent types goes, and what is left is matched by key.
  const present = database.all('shiftTypes').filter((type) => type.shift_type_set_id === shift_type_set_id)
  for (const { id, key } of present) {
    if (!types.some((type) => type.key === key)) database.remove('shiftTypes', id)
  }
  for (const type of types) {
    // An update needs no set id, because only types of this set are in the list. A new type gets
    // it on insertion.
    const known = present.find(({ key }) => key === type.key)
    if (known) database.update('shiftTypes', known.id, type)
    else database.insert('shiftTypes', { ...type, shift_type_set_id })
  }
}

export const shiftTypeSetActions: ActionTable = {
  create_shift_type_set: defineAction(['Staff'], setFields, ({ shift_types, ...fields }, context) => {
    const { database } = context
    // The set has to exist before its types, which store its id.
    const set = database.insert('shiftTypeSets', { ...fields, ...lastInOrder(database, 'shiftTypeSets') })
    storeTypes(context, set.id, shift_types)
  }),
  edit_shift_type_set: defineAction(
    ['Staff'],
    setFields.extend({ id: z.number() }),
    ({ id, shift_types, ...fields }, context) => {
      // An unknown set is refused before anything is written.
      const set = requireRecord(context, 'shiftTypeSets', id)
      context.database.update('shiftTypeSets', set.id, fields)
      storeTypes(context, set.id, shift_types)
    },
  ),
}
