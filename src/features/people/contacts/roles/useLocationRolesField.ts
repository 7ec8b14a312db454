import { isEqual } from 'es-toolkit'
import { useCallback, useEffectEvent, useLayoutEffect, useMemo, useRef } from 'react'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useFieldName } from '@/ui/forms/engine/fieldName'
import { useRegisteredFields } from '@/ui/forms/engine/useField'
import { useSentValue } from '@/ui/forms/engine/useSentValue'
import { useFormData } from '@/ui/forms/useFormData'
import type { NamedLocation } from '../namedLocations'
import { type LocationRoles, redoChanges } from './locationRoles'

const noRoles: LocationRoles = {}

/**
 * The roles by location, in a form. Each location is a field of its own, so that what a colleague changes at
 * another one stays. `stored` are those that the contact has by now.
 */
export function useLocationRolesField(
  name: string,
  locations: readonly NamedLocation[],
  stored: LocationRoles = noRoles,
) {
  const form = useEnclosingForm('useLocationRolesField')
  const { setValue } = form
  const path = useFieldName(name) ?? name
  const roles = useFormData<LocationRoles | undefined>(path) ?? noRoles
  // a contact may have kept roles at a location that is gone
  const ids = [...new Set([...locations.map(({ id }) => String(id)), ...Object.keys(roles)])].join()
  const paths = useMemo(() => (ids ? ids.split(',').map((id) => `${path}.${id}`) : []), [ids, path])
  useRegisteredFields(form, paths)

  const setRolesAt = useCallback(
    (id: number | string, next: LocationRoles[string]) => setValue(`${path}.${id}`, next),
    [path, setValue],
  )
  function setRoles(next: LocationRoles) {
    for (const id of Object.keys({ ...roles, ...next })) {
      if (!isEqual(roles[id], next[id])) setRolesAt(id, next[id])
    }
  }

  const sent = useSentValue(form, roles)
  const last = useRef(stored)
  /** Who has lost their access meanwhile doesn't get it back by what was changed here. */
  const followColleagues = useEffectEvent(() => {
    const before = last.current
    last.current = stored
    for (const id of Object.keys({ ...before, ...stored })) {
      const [earlier = [], own = [], latest = []] = [before[id], roles[id], stored[id]]
      const isSame = isEqual(earlier, own) || isEqual(earlier, latest) || isEqual(own, latest)
      const isOwnSave = sent.current && isEqual(sent.current[id] ?? [], latest)
      if (!isSame && !isOwnSave) setRolesAt(id, redoChanges(earlier, own, latest))
    }
    sent.current = undefined
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: before the form follows them too
  useLayoutEffect(() => followColleagues(), [stored])
  return { roles, setRoles, setRolesAt }
}
