import { apiGetInParts } from '../api/idParts'
import type { ApiResponse } from '../api/response'
import type { PageFetch } from './definition'

/** Runs one of a page's reads. */
export const readPageFetch = (entry: PageFetch): Promise<ApiResponse> =>
  typeof entry === 'string' ? apiGetInParts(entry) : apiGetInParts(...entry)
