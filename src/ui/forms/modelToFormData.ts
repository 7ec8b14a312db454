import type { PlatformRecord } from '@/core/store/record'
import { isObject } from '@/core/util/isObject'

/** The server's own. */
const recordKeeping = ['created_at', 'updated_at', 'deleted_at', 'created_by_user_id']

const isRecord = (value: unknown): value is PlatformRecord => isObject(value) && 'id' in value

const isRelation = (value: unknown) => isRecord(Array.isArray(value) ? value[0] : value)

interface ModelToFormDataOptions<Model> {
  /** Related records that stay, without relations of their own. */
  includeRelations?: readonly (keyof Model)[]
}

/** What a form that edits a record starts from: its own fields, without those of the server and related records. */
export function modelToFormData<Model extends object>(
  model: readonly Model[],
  options?: ModelToFormDataOptions<Model>,
): Partial<Model>[]
export function modelToFormData<Model extends object>(
  model: Model,
  options?: ModelToFormDataOptions<Model>,
): Partial<Model>
export function modelToFormData(
  model: object | readonly object[],
  options: ModelToFormDataOptions<Record<string, unknown>> = {},
): object {
  if (Array.isArray(model)) return model.map((item) => modelToFormData(item, options))
  const { includeRelations = [] } = options
  const entries = Object.entries(model).filter(
    ([key, value]) => !recordKeeping.includes(key) && (!isRelation(value) || includeRelations.includes(key)),
  )
  return Object.fromEntries(
    entries.map(([key, value]) => [key, isRelation(value) ? modelToFormData(value) : value]),
  )
}
