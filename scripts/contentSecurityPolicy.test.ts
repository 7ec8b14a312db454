/*
 * Builds the policy from example addresses and looks for it in the README, so that a changed
 * directive fails until the README follows.
 */
import { readFileSync } from 'node:fs'
import { expect, test, vi } from 'vitest'
import { buildContentSecurityPolicy } from './contentSecurityPolicy'

test('the policy to copy is the one that the app is tested under', () => {
  vi.stubEnv('VITE_REALTIME_URL', 'wss://realtime.example.com')
  vi.stubEnv('VITE_ADDRESS_SERVICE_URL', 'https://addresses.example.com')
  vi.stubEnv('VITE_ASSISTANT_SERVICE_URL', 'https://assistant.example.com')
  const policy = buildContentSecurityPolicy(['https://api.example.com/v1'])
  // The line breaks on both sides demand the whole line, with nothing after the policy.
  expect(readFileSync('README.md', 'utf8')).toContain(`\nContent-Security-Policy: ${policy}\n`)
})
