import { readStoredText } from './persistentValue'

type LogCategory = 'Sync' | 'Realtime' | 'Auth' | 'Firebase' | 'Ai' | 'Form' | 'Import'

/** Marks where a diagnostic message helps while developing; silent otherwise. */
export function logDebug(category: LogCategory, message: string): void {
  if (import.meta.env?.DEV && readStoredText('debug_log')) {
    console.debug(`[${category}] ${message}`)
  }
}

/** Runs an operation whose time is of interest to the browser's profiler. */
export function measure<Result>(category: 'Sync' | 'Data', label: string, operation: () => Result): Result {
  if (!import.meta.env?.DEV) return operation()
  const start = performance.now()
  const result = operation()
  performance.measure(`${category}: ${label}`, { start })
  return result
}
