import { uniqueId } from '../util/uniqueId'
import type {
  WebWorkerFunctionName,
  WebWorkerParams,
  WebWorkerRequest,
  WebWorkerResponse,
  WebWorkerResult,
} from './protocol'

interface PendingCall {
  resolve: (result: unknown) => void
  reject: (reason: unknown) => void
}

interface WorkerBridge {
  createWorker?: () => Worker
  worker?: Worker
  /** The calls that wait for an answer, by their key. */
  readonly pendingCalls: Map<string, PendingCall>
}

/** The page's one background worker. */
export const workerBridge: WorkerBridge = { pendingCalls: new Map() }

/** Settles the call that a message of the worker answers. */
function workerAnswerHandler({ data: message }: MessageEvent<WebWorkerResponse>): void {
  const { pendingCalls } = workerBridge
  const call = pendingCalls.get(message.key)
  if (!call) {
    console.error('Received message for unknown call', message)
    return
  }
  if (message.type !== 'Success' && message.type !== 'Error') {
    throw new Error('Unexpected result from web worker')
  }
  pendingCalls.delete(message.key)
  if (message.type === 'Success') call.resolve(message.result)
  else call.reject(message.error.code ?? message.error)
}

function stopWorker(reason: Error): void {
  const calls = [...workerBridge.pendingCalls.values()]
  workerBridge.pendingCalls.clear()
  workerBridge.worker?.terminate()
  workerBridge.worker = undefined
  for (const call of calls) call.reject(reason)
}

function startWorker(): Worker {
  if (!workerBridge.createWorker) throw new Error('The background worker has not been started')
  const worker = workerBridge.createWorker()
  worker.onmessage = workerAnswerHandler
  worker.onerror = ({ message }) => {
    console.error(`[WebWorkerFunctions] Error: ${message}`)
    // its calls would wait for ever; the next call starts a new worker
    if (worker === workerBridge.worker) stopWorker(new Error(message || 'The background worker failed'))
  }
  workerBridge.worker = worker
  return worker
}

/** Starts the background worker; the application does so once, as it loads. */
export function startWorkerBridge(createWorker: () => Worker): void {
  stopWorker(new Error('The background worker has been replaced'))
  workerBridge.createWorker = createWorker
  startWorker()
}

/** Runs a function in the background worker; a failure that has a code rejects with that text. */
export function callWebWorkerFunction<Name extends WebWorkerFunctionName>(
  functionName: Name,
  params: WebWorkerParams<Name>,
): Promise<WebWorkerResult<Name>> {
  return new Promise((resolve, reject) => {
    const request: WebWorkerRequest<Name> = { key: uniqueId(), functionName, params }
    const worker = workerBridge.worker ?? startWorker()
    worker.postMessage(request)
    // the answer comes after this, and a request that can't be posted leaves nothing behind
    workerBridge.pendingCalls.set(request.key, {
      resolve: (result) => resolve(result as WebWorkerResult<Name>),
      reject,
    })
  })
}
