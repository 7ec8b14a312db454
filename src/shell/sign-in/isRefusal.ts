import { isApiError } from '@/core/api/errors'

/** Whether the platform said no; after any other failure a mailed link may still be good. */
export const isRefusal = (error: unknown): boolean =>
  isApiError(error) && (error.requestFailure.response?.status ?? 500) < 500
