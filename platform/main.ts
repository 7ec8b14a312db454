import type { AddressInfo } from 'node:net'
import { resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { parseArgs } from 'node:util'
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
  /** Only this machine can reach the platform, unless told otherwise. */
  host?: string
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
  host = '127.0.0.1',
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

  await new Promise<void>((ready, fail) => server.once('error', fail).listen(port, host, ready))
  const address = server.address() as AddressInfo
  return {
    url: `http://${host === '127.0.0.1' ? 'localhost' : host}:${address.port}`,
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

async function runFromCommandLine(): Promise<void> {
  const { values } = parseArgs({
    options: {
      port: { type: 'string', default: '8800' },
      host: { type: 'string' },
      scale: { type: 'string', default: '1' },
      controls: { type: 'boolean' },
      code: { type: 'string' },
    },
  })
  const { controls, host, code: fixedCode } = values
  const options = { port: Number(values.port), host, scale: Number(values.scale), controls, fixedCode }
  const { agencies, url } = await startPlatform(options)
  const { demoLogins } = await import('./data/demoLogins')
  const codes = fixedCode
    ? `Two-step verification takes the code ${fixedCode}.`
    : 'Two-step verification: start with "--code 123456" to sign in with that code, or with "--controls" to read the code that was sent under POST /_control/mails.'
  const setups = agencies.flatMap(({ setup, tenant }) =>
    setup
      ? `${tenant.domains[0]?.domain}/?installeren=${setup.installKey}  ${tenant.name}, still to be set up`
      : [],
  )
  const logins = demoLogins.map(
    ({ email, password, shows, who }) => `${email}  ${password}  ${who}: ${shows}`,
  )
  const { findDemoSigningPath } = await import('./data/demoSigningPath')
  const contracts = agencies.flatMap((agency) =>
    findDemoSigningPath(agency).map(
      (path) => `${agency.tenant.domains[0]?.domain}${path}  A contract to sign`,
    ),
  )
  console.log(
    [`The platform runs at ${url}/v1`, '', ...logins, '', codes, ...setups, ...contracts].join('\n'),
  )
}

if (resolve(process.argv[1] ?? '') === fileURLToPath(import.meta.url)) await runFromCommandLine()
