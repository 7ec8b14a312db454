import { isObject } from '@/core/util/isObject'
import type { WebWorkerFunctionName, WebWorkerRequest, WebWorkerResponse } from '@/core/worker/protocol'
import { workerFunctions } from './functions'

function isCloneable(value: unknown): boolean {
  try {
    structuredClone(value)
    return true
  } catch {
    return false
  }
}

/** The own fields of an error, such as its code; the message stays here, in the log. */
const copyError = (error: unknown): { code?: string } =>
  Object.fromEntries(Object.entries(isObject(error) ? error : {}).filter(([, value]) => isCloneable(value)))

function runFunction({ functionName, params }: WebWorkerRequest): unknown {
  if (!Object.hasOwn(workerFunctions, functionName)) {
    throw new Error(`Unknown web worker function "${functionName}"`)
  }
  // the page's types see to it that the params are those of the function
  const run = workerFunctions[functionName] as (params: unknown) => unknown
  return run(params)
}

/** Answers a request of the page, whatever happens. */
export function webWorkerDispatcher(
  { data: request }: { data: WebWorkerRequest<WebWorkerFunctionName> },
  post: (response: WebWorkerResponse) => void,
): void {
  const { key, functionName } = request
  try {
    post({ key, type: 'Success', functionName, result: runFunction(request) })
  } catch (error) {
    console.error(`Error in WebWorker function ${functionName} (${key})`, error)
    post({ key, type: 'Error', error: copyError(error) })
  }
}
