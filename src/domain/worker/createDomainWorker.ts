/** Starts the thread that runs the heavy sums; hand this function to the worker bridge. */
export const createDomainWorker = (): Worker =>
  new Worker(new URL('./worker.ts', import.meta.url), { type: 'module', name: 'domain' })
