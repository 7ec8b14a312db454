// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { Job } from '@/domain/records/shifts'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { SilentResizeObserver } from '@/ui/layout/testResizeObserver'
import { JobDetailsPage } from './JobDetailsPage'

vi.mock('@/shell/dataviews/useUpToDateApiQuery', () => ({ useUpToDateApiQuery: vi.fn() }))

beforeEach(() => void vi.stubGlobal('ResizeObserver', SilentResizeObserver))
afterEach(() => void vi.unstubAllGlobals())

// Both cases render the same job with one stored shift. A total of 40 from the query wins over it;
// an answer without pageInfo falls back to the stored 1, which also shows the singular word.
test.each<[string, object, string]>([
  ['counts those of long ago too', { pageInfo: { totalRecords: 40 } }, '40 diensten'],
  ['counts what is at hand until then', {}, '1 dienst'],
])('a job %s', (_, answer, count) => {
  // The answers hold just the part of a query result that the count reads, hence the cast.
  vi.mocked(useUpToDateApiQuery).mockReturnValue(answer as never)
  const job = { id: 5, title: { nl: 'Kok' }, can_have_shifts: true, settings: {}, shifts: [{ id: 8 }] }
  const { container } = renderForUser(<JobDetailsPage job={job as unknown as Job} />, { workers: [] })
  expect(container.textContent).toContain(count)
})
