// @vitest-environment jsdom
import { fireEvent, screen, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { ImportSource } from '../importTypes'
import { ImportContext, type ImportContextValue } from '../state/useImport'
import { ExcelSourcePicker } from './ExcelSourcePicker'
import { readWorkbook } from './readWorkbook'
import { WorkbookError } from './workbookError'
import type { Worksheet } from './worksheet'

// The test decides what each reading gives, so the contents of the files below don't matter.
vi.mock('./readWorkbook', () => ({ readWorkbook: vi.fn() }))

/**
 * The header counts in lastRow: "Dinsdag" below has 3, which the picker shows as 2 rows. A sheet
 * without rows gets 0, which disables its button.
 */
const toSheet = (name: string, ...rows: string[][]): Worksheet => ({ name, lastRow: rows.length, rows })

test('a file leads to its only sheet, to a choice of sheets, or to what is wrong with it', async () => {
  const setConnection = vi.fn<(source?: ImportSource) => void>()
  const showError = vi.fn()
  renderForUser(
    <FeedbackContext value={{ showError } as unknown as Feedback}>
      <ImportContext value={{ setConnection } as unknown as ImportContextValue}>
        <ExcelSourcePicker />
      </ImportContext>
    </FeedbackContext>,
  )
  const chooseFile = (name: string) =>
    fireEvent.change(screen.getByLabelText('Excel- of CSV-bestand'), {
      target: { files: [new File(['x'], name)] },
    })
  // Rows of the source that was set last, without the header; an empty list as long as there is
  // none.
  const latestRows = () => [...(setConnection.mock.lastCall?.[0]?.rows() ?? [])]

  // the answer to the first file comes when another has been chosen
  let answerLate = (_: Worksheet[]) => {}
  // Stays pending until answerLate is called, which keeps the first file busy while the second is
  // chosen.
  vi.mocked(readWorkbook).mockReturnValueOnce(
    new Promise((resolve) => {
      answerLate = resolve
    }),
  )
  chooseFile('oud.xlsx')
  expect(screen.getByRole('status').textContent).toBe('Bestand lezen…')
  vi.mocked(readWorkbook).mockResolvedValueOnce([toSheet('Blad1', ['Naam'], ['Zoë'])])
  chooseFile('een.xlsx')
  await waitFor(() => expect(latestRows()).toEqual([['Zoë']]))
  // Choosing the second file has aborted this reading, so its sheet may not become the source.
  answerLate([toSheet('Oud', ['Naam'], ['Oud'])])

  vi.mocked(readWorkbook).mockResolvedValueOnce([
    toSheet('Maandag', ['Naam'], ['Jan']),
    toSheet('Dinsdag', ['Naam'], ['Piet'], ['Anna']),
    toSheet('Leeg'),
  ])
  chooseFile('twee.xlsx')
  const second = await screen.findByRole('button', { name: /Dinsdag.*2 rijen/ })
  expect(screen.getByRole<HTMLButtonElement>('button', { name: /Leeg/ }).disabled).toBe(true)
  // The one call is that of "een.xlsx": the late answer was dropped, and a file with several
  // sheets waits for a choice.
  expect(setConnection).toHaveBeenCalledOnce()
  fireEvent.click(second)
  expect(latestRows()).toEqual([['Piet'], ['Anna']])

  vi.mocked(readWorkbook).mockRejectedValueOnce(new WorkbookError('too-long'))
  chooseFile('lang.xlsx')
  await waitFor(() =>
    expect(showError).toHaveBeenCalledExactlyOnceWith(
      expect.stringMatching(/^lang.xlsx heeft meer dan 100.000 rijen/),
    ),
  )
  // The sheets of "twee.xlsx" went when the next file was chosen, so after a failure none of them
  // can still be picked.
  expect(screen.queryByRole('button')).toBeNull()
})
