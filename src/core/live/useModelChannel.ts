import { useTenant } from '../tenant/context'

/** On which the platform tells of changes to all records of a model such as "Invoice", or to one of them. */
export function useModelChannel(modelType: string, id?: number): string {
  const { tenant } = useTenant()
  const channel = `models.${tenant.id}.${modelType}`
  return id === undefined ? channel : `${channel}.${id}`
}
