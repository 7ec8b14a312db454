/*
 * Runs the server against a temporary folder that holds one page, and takes that page away and
 * back while the server keeps running. The status codes show that each request reads the disk
 * again.
 */
import { mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { serveApp } from './serveApp'

test('the server outlives a build that is written anew, and addresses that make no sense', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'app-'))
  const page = join(folder, 'index.html')
  writeFileSync(page, '<p>De app</p>')
  // Port 0 lets the system pick a free one, which serveApp returns.
  const { server, port } = await serveApp(folder, 0, { apiUrls: [] })
  onTestFinished(() => {
    server.closeAllConnections()
    server.close()
    rmSync(folder, { recursive: true })
  })
  const ask = async (path: string) => (await fetch(`http://127.0.0.1:${port}${path}`)).status

  expect(await ask('/vacatures/3')).toBe(200)
  renameSync(page, `${page}.old`)
  expect(await ask('/vacatures/3')).toBe(404)
  // The percent sequence is cut short, so decoding throws and no path is left to look up.
  expect(await ask('/%E0%A4%A')).toBe(400)
  renameSync(`${page}.old`, page)
  expect(await ask('/vacatures/3')).toBe(200)
})
