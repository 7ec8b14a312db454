/*
 * Merges the worker functions' signatures into the core protocol, for types only.
 */
import type { workerFunctions } from './functions'

type Functions = typeof workerFunctions

declare module '@/core/worker/protocol' {
  interface WebWorkerFunctions extends Functions {}
}
