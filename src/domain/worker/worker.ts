import '@/core/device/olderPhones'
import { webWorkerDispatcher } from './dispatcher'

// the types of the project are those of pages; here the global object is the worker's own
self.onmessage = (message: MessageEvent) =>
  webWorkerDispatcher(message, (response) => self.postMessage(response))
