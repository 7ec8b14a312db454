import type { AddressInfo } from 'node:net'
import { appConfig } from '@/core/api/config'
import type { Agency, AgencyOptions } from './agency'
import type { Database } from './database'
import type { Platform } from './server/platform'
import { startRealtime } from './server/realtime/channels'
import { createJournal } from './server/realtime/journal'
import { createPlatformServer } from './server/server'
import { keepWorkerRoles } from './workerRoles'

export interface PlatformOptions {
  /** 0 takes any free port. */
  port?: number
  scale?: number
  /** Makes the agencies; by default those of the demo. */
  seed?: (options: AgencyOptions) => Agency[]
  /** Lets tests turn switches and read mails under "/_control". */
  controls?: boolean
  /** The code that every two-step verification takes; without it each gets a fresh one. */
  fixedCode?: string
  now?: () => number
  onMail?: Platform['onMail']
}

export interface RunningPlatform {
  url: string
  port: number
  agencies: readonly Agency[]
  databases: readonly Database[]
  close: () => Promise<void>
}

const demoAgencies = async () => (await import('./data/agencies')).createAgencies

/** Starts the platform with fresh data, which lives as long as it runs. */
export async function startPlatform({
  port = 8800,
  scale = 1,
  seed,
  controls = false,
  fixedCode,
  now = Date.now,
  onMail,
}: PlatformOptions = {}): Promise<RunningPlatform> {
  const createAgencies = seed ?? (await demoAgencies())
  const server = createPlatformServer(() => platform, controls)
  const realtime = startRealtime(server, appConfig.pusherAppKey)

  const createPlatform = (): Platform => {
    const agencies = createAgencies({ scale, now })
    for (const { database } of agencies) keepWorkerRoles(database)
    return {
      agencies,
      journals: new Map(agencies.map((agency) => [agency, createJournal(agency, realtime)])),
      tokens: new Map(),
      mails: [],
      realtime,
      switches: { version: 4, isInMaintenance: false, failures: [], delay: 0, autoLockAfter: 3600 },
      savedTexts: new Map(),
      fixedCode,
      now,
      onMail,
      reset: () => {
        platform = createPlatform()
      },
    }
  }
  let platform = createPlatform()

  // only this machine can reach it
  await new Promise<void>((ready, fail) => server.once('error', fail).listen(port, '127.0.0.1', ready))
  const address = server.address() as AddressInfo
  return {
    url: `http://localhost:${address.port}`,
    port: address.port,
    get agencies() {
      return platform.agencies
    },
    get databases() {
      return platform.agencies.map(({ database }) => database)
    },
    close: () =>
      new Promise((closed) => {
        realtime.close()
        server.close(() => closed())
        server.closeAllConnections()
      }),
  }
}
