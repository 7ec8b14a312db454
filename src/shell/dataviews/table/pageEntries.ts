import type { PageInfo } from '@/core/api/response'

/** The number of a page, or a gap in the row of numbers. */
export type PageEntry = number | '…'

/** The pages to choose from: the first, those around the current one, and the last. */
export function listPages(currentPage: number, totalPages: number, hasRecords = true): PageEntry[] {
  const entries: PageEntry[] = hasRecords ? [1] : []
  if (currentPage > 4) entries.push('…')
  let last = 1
  const end = Math.min(Math.max(currentPage + 3, 5), totalPages)
  for (let page = Math.max(2, currentPage - 2); page < end; page++) {
    entries.push(page)
    last = page
  }
  if (last < totalPages - 1) entries.push('…')
  if (last < totalPages) entries.push(totalPages)
  return entries
}

/** The positions of a page's first and last record among all. */
export const findRange = ({ currentPage, perPage, totalRecords }: PageInfo) => ({
  from: (currentPage - 1) * perPage + 1,
  through: Math.min(totalRecords, currentPage * perPage),
  total: totalRecords,
})
