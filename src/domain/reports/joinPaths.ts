import { memoize } from 'es-toolkit'
import { type ReportModelName, reportModelSchema } from './schema'

/**
 * All paths of joins from a model, with the model that each leads to. A model that lies on its own path is
 * passed once more, not over and over.
 */
export const reportJoinPaths = memoize((model: string): ReadonlyMap<string, ReportModelName> => {
  const paths = new Map<string, ReportModelName>()

  function follow(from: string, prefix: string, passed: readonly string[], hasRevisited: boolean) {
    for (const { name, model: target } of reportModelSchema[from]?.joins ?? []) {
      const path = prefix + name
      paths.set(path, target)
      const isRevisit = passed.includes(target)
      if (isRevisit && hasRevisited) continue
      follow(target, `${path}.`, [...passed, target], hasRevisited || isRevisit)
    }
  }

  follow(model, '', [model], false)
  return paths
})
