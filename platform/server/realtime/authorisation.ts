/*
 * Signs a signed-in user's request to join a private realtime channel; the socket then presents
 * that signature when it subscribes.
 */
import { z } from 'zod'
import { json } from '../http/answers'
import { forbidden, parseBody } from '../http/refusal'
import { type Route, userRoute } from '../http/routing'
import { createAccess } from '../records/access'

const request = z.object({ socket_id: z.string(), channel_name: z.string() })

export const realtimeRoutes: Route[] = [
  userRoute('POST /broadcasting/auth', ({ agency, body, platform, user }) => {
    const { channel_name, socket_id } = parseBody(request, body)
    const { database, tenant } = agency
    const appData = `private-app-data.${tenant.id}.`
    const isAllowed =
      channel_name === appData + user.type.toLowerCase() ||
      channel_name === `${appData}user.${user.id}` ||
      channel_name.startsWith(`private-models.${tenant.id}.`)
    if (!isAllowed) throw forbidden()
    // Model channels are open to the whole tenant, so this test, run for each record sent, decides
    // what is heard.
    const auth = platform.realtime.authorize(socket_id, channel_name, (table, record) =>
      createAccess(database, user).canSee(table, record),
    )
    return json({ auth })
  }),
]
