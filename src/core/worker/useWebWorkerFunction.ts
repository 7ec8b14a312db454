import { useCallback, useEffect, useRef, useState } from 'react'
import { callWebWorkerFunction } from './bridge'
import type { WebWorkerFunctionName, WebWorkerParams, WebWorkerResult } from './protocol'

/**
 * The result of a function of the background worker, asked for again whenever `params` becomes another
 * object: keep it in a memo. Without `autoRefresh` only the first params run by themselves. After a failure the
 * last good result stays.
 */
export function useWebWorkerFunction<Name extends WebWorkerFunctionName>(
  functionName: Name,
  params: WebWorkerParams<Name>,
  autoRefresh = true,
) {
  const [result, setResult] = useState<WebWorkerResult<Name>>()
  const [isWaiting, setIsWaiting] = useState(false)
  const [hasFailed, setHasFailed] = useState(false)
  const lastParams = useRef<{ params: WebWorkerParams<Name> }>(undefined)
  const callCount = useRef(0)

  const refresh = useCallback(async () => {
    const call = ++callCount.current
    setIsWaiting(true)
    let isDone = false
    try {
      const answer = await callWebWorkerFunction(functionName, params)
      setResult(() => answer)
      isDone = true
    } catch (error) {
      console.error(error)
    }
    // the answer to the latest call is yet to come
    if (call !== callCount.current) return
    setIsWaiting(false)
    setHasFailed(!isDone)
  }, [functionName, params])

  useEffect(() => {
    const last = lastParams.current
    if (last?.params === params) return
    lastParams.current = { params }
    if (!last || autoRefresh) refresh()
  }, [params, autoRefresh, refresh])

  return { result, isWaiting, hasFailed, refresh }
}
