import { useAuthContext } from '@/core/auth/context'
import type { Worker } from '@/domain/records/people'
import { useCurrentWorker } from './currentWorker'

/** The worker that the signed-in user is, for screens that only workers have; fails without one. */
export function useAuthenticatedWorker(required?: true): Worker
export function useAuthenticatedWorker(required: boolean): Worker | undefined
export function useAuthenticatedWorker(required = true): Worker | undefined {
  const isWorker = useAuthContext()?.user?.type === 'Worker'
  const worker = useCurrentWorker()
  if (worker || !required) return worker
  throw new Error(isWorker ? 'Worker not loaded' : 'User not logged in or not a Worker')
}
