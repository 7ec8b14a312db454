import { isNotFoundError } from '@/core/api/errors'
import type { RouteParams } from '@/core/router/patterns'
import type {
  PageDefinition,
  PageFetch,
  PageListFetches,
  PageRecordFetches,
  PageResources,
} from '@/core/routes/definition'
import { readPageFetch } from '@/core/routes/readPageFetch'

interface PageRead {
  /** The name under which the page gets what is read. */
  name: string
  request: PageFetch
  /** The page needs a list, not one record. */
  isList: boolean
}

export type PageReadOutcome = { resources: PageResources } | { error: unknown } | { isNotFound: true }

const listEntries = (
  fetches: PageRecordFetches | PageListFetches | undefined,
  params: RouteParams,
  isList: boolean,
): PageRead[] =>
  Object.entries(fetches ?? {}).flatMap(([name, entry]) => {
    const request = typeof entry === 'function' ? entry(params) : entry
    return request ? [{ name, request, isList }] : []
  })

/** What a page asks of the API at an address with these parameters. */
export const listPageReads = (
  { fetch, fetchMany }: Pick<PageDefinition, 'fetch' | 'fetchMany'>,
  params: RouteParams,
): PageRead[] => [...listEntries(fetch, params, false), ...listEntries(fetchMany, params, true)]

/** The records of one read; nothing when the one record that the page is about isn't there. */
async function readRecords({ request, isList }: PageRead) {
  try {
    const { records } = await readPageFetch(request)
    return isList ? records : records[0]
  } catch (error) {
    if (!isList && isNotFoundError(error)) return undefined
    throw error
  }
}

/** Runs all reads of a page at once; never fails itself. */
export async function runPageReads(reads: readonly PageRead[]): Promise<PageReadOutcome> {
  try {
    const found = await Promise.all(reads.map(readRecords))
    if (found.includes(undefined)) return { isNotFound: true }
    return { resources: Object.fromEntries(reads.map(({ name }, index) => [name, found[index]])) }
  } catch (error) {
    return { error }
  }
}
