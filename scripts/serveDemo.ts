import { createAgencies } from '@platform/data/agencies'
import { demoLogins } from '@platform/data/demoLogins'
import { findDemoSigningPath } from '@platform/data/demoSigningPath'
import { startPlatform } from '@platform/main'
import { productionApiUrl } from '@/core/api/config'
import { serveApp } from './serveApp'

interface DemoOptions {
  port: number
  platformPort: number
  /** The build to serve; without it something else serves the app. */
  folder?: string
}

const demoCode = '123456'

/** Starts the platform, and the app when asked, and tells how to get in. */
export async function serveDemo({ port, platformPort, folder }: DemoOptions): Promise<void> {
  const scale = Number(process.env.SCALE ?? 1)
  // given from here: what runs this file can't load anything later on
  const { agencies } = await startPlatform({
    port: platformPort,
    scale,
    seed: createAgencies,
    fixedCode: demoCode,
    // nothing is really sent: what a mail leads to can be opened from here
    onMail({ to, subject, link }) {
      if (!link) return
      const agency = agencies.find(({ database }) => database.all('users').some(({ email }) => email === to))
      const host = agency?.tenant.domains[0]?.domain ?? 'vlot.localhost'
      console.log(`\nMail to ${to}: ${subject}\n  http://${host}:${port}${link}`)
    },
  })
  if (folder) {
    // the app looks for the platform on the host that it was opened at
    const local = ['localhost', '*.localhost', '127.0.0.1'].map((host) => `http://${host}:${platformPort}/v1`)
    await serveApp(folder, port, { apiUrls: [productionApiUrl, ...local] })
  }
  const widest = Math.max(...demoLogins.map(({ email }) => email.length))
  const logins = demoLogins.map(
    ({ email, password, who, shows }) => `  ${email.padEnd(widest)}  ${password}  ${who}: ${shows}`,
  )
  console.log(
    [
      '',
      `The app runs at http://vlot.localhost:${port}`,
      '',
      'Sign in with:',
      ...logins,
      `  Codes for the second step are always ${demoCode}.`,
      ...agencies.flatMap(({ setup, tenant }) =>
        setup
          ? `Set up an agency at http://${tenant.domains[0]?.domain}:${port}/?installeren=${setup.installKey}`
          : [],
      ),
      ...agencies
        .flatMap(findDemoSigningPath)
        .map((path) => `Sign a contract at http://vlot.localhost:${port}${path}`),
    ].join('\n'),
  )
}
