// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { ActionLogOutputConsole } from './ActionLogOutputConsole'
import { RunStarter } from './RunStarter'

// Checks the console's text for a warning and two errors. The warning has a filename as well, yet
// the expected text omits it, which pins down that only errors tell their place; the error without
// a filename must show its message alone.
test('an error tells where it arose, when that is known', () => {
  const error = { type: 'Error', time: '10:02', message: 'Mislukt' } as const
  const { container } = renderForUser(
    <ActionLogOutputConsole
      lines={[
        { type: 'Warning', time: '10:01', message: 'Traag', filename: 'Mail.php', line: 3 },
        error,
        { ...error, filename: 'Mail.php', line: 12 },
      ]}
    />,
  )
  expect(readText(container)).toBe(
    '<exclamation-square>10:01Traag<exclamation-triangle>10:02Mislukt<exclamation-triangle>10:02MisluktMail.php @ line 12',
  )
})

// The user is null in both cases, so the id alone decides the label: 7 gives the deleted user, no
// id the system.
test('what someone did who is gone since isn’t said to be the system’s work', () => {
  const starterOf = (started_by_user_id?: number) =>
    readText(renderForUser(<RunStarter run={{ started_by_user_id, started_by_user: null }} />).container)
  expect(starterOf(7)).toBe('<user>[deleted-user]')
  expect(starterOf()).toBe('<robot-astromech>[system]')
})
