/*
 * Lets people of the listed user types change settings, where each entry joins those types to a
 * zod schema and a handler. The flag and token handlers rebuild a whole field of the user from
 * what it held, so nothing else in that field is lost. The order handler renumbers records of a
 * table, and the translation handler adds a text to the map that the platform keeps by locale and
 * bundle.
 */
import { z } from 'zod'
import { userTypeKeys } from '@/core/auth/user'
import { localeKeys } from '@/core/i18n/translationValue'
import { sortByPriority } from '@/domain/rates/rules/priority'
import { invalidFields } from '../server/http/refusal'
import { orderedTables } from '../server/records/writeRules'
import { tableModels } from '../tables'
import { type ActionTable, defineAction } from './action'

/**
 * A syntax error becomes a refusal on the field that held the text; 'true' gives the boolean and
 * 'tru' is refused.
 */
function parseFlag(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    throw invalidFields({ json_value: 'This is not JSON.' })
  }
}

/** What people set for themselves while they use the app, and small settings of the whole agency. */
export const preferenceActions: ActionTable = {
  set_ui_flag: defineAction(
    userTypeKeys,
    z.object({ key: z.string().min(1), json_value: z.string() }),
    ({ key, json_value }, { database, user }) => {
      // The new pair comes last, so it wins over an older value of the same key.
      const flags = Object.fromEntries([...Object.entries(user.ui_flags ?? {}), [key, parseFlag(json_value)]])
      database.update('users', user.id, { ui_flags: flags })
    },
  ),
  register_fcm_token: defineAction(
    userTypeKeys,
    z.object({ device_uuid: z.string().min(1), token: z.string().min(1) }),
    (pushToken, { database, user }) => {
      // Drops what shares the device or the token, so one device has one token and one token one
      // device.
      const others = (user.fcm_tokens ?? []).filter(
        ({ device_uuid, token }) => device_uuid !== pushToken.device_uuid && token !== pushToken.token,
      )
      database.update('users', user.id, { fcm_tokens: [...others, pushToken] })
    },
  ),
  unregister_fcm_token: defineAction(
    userTypeKeys,
    z.object({ token: z.string() }),
    ({ token }, { database, user }) => {
      const others = (user.fcm_tokens ?? []).filter((pushToken) => pushToken.token !== token)
      database.update('users', user.id, { fcm_tokens: others })
    },
  ),
  store_model_order: defineAction(
    ['Staff'],
    z.object({ model_name: z.string(), ordered_ids: z.array(z.number()) }),
    ({ model_name, ordered_ids }, { database }) => {
      const table = orderedTables.find((name) => tableModels[name] === model_name)
      if (!table) throw invalidFields({ model_name: 'These records have no order.' })
      const records = sortByPriority<{ id: number; sort_order: number }>(database.all(table))
      // Ids that the table lacks fall away here.
      const moved = ordered_ids.flatMap((id) => records.find((record) => record.id === id) ?? [])
      // a list may show a part of the records: those keep their places among the others
      const next = moved.values()
      // With records A, B, C, D and ordered ids D, B, the places of B and D are filled in turn: A,
      // D, C, B.
      const arranged = records.map((record) => (moved.includes(record) ? next.next().value! : record))
      for (const [index, { id, sort_order }] of arranged.entries()) {
        // Numbers run from 1, and a record that already has its number isn't written.
        if (sort_order !== index + 1) database.update(table, id, { sort_order: index + 1 })
      }
    },
  ),
  'i18n/save_translation': defineAction(
    ['Staff'],
    z.object({
      bundle: z.string().regex(/^[a-z0-9-]+$/),
      path: z.string().min(1),
      locale: z.enum(localeKeys),
      translation: z.string().min(1),
    }),
    ({ bundle, locale, path, translation }, { platform }) => {
      const name = `${locale}/${bundle}`
      // Map.set returns the map itself, so the first text of a bundle stores a new map and later
      // ones extend it.
      const texts = platform.savedTexts.get(name) ?? new Map<string, string>()
      platform.savedTexts.set(name, texts.set(path, translation))
    },
  ),
}
