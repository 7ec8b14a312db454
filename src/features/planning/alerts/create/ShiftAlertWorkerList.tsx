/*
 * Turns workers into the items of a List, each with a name, an avatar or icon, and its roles.
 * Callers extend the items through optional callbacks that are called per worker, and the
 * remaining List props are passed on untouched.
 */
import type { ComponentProps } from 'react'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { Worker } from '@/domain/records/people'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { List } from '@/ui/lists/List'
import type { MetaEntry } from '@/ui/lists/MetaList'

/**
 * Listed keeps the caller's own worker type, so that the callbacks can read fields that a plain
 * Worker lacks. items is left out because the component builds it.
 */
interface ShiftAlertWorkerListProps<Listed extends Worker>
  extends Omit<ComponentProps<typeof List>, 'items'> {
  workers: readonly Listed[]
  /** After the worker's roles. */
  meta?: (worker: Listed) => readonly MetaEntry[]
  labels?: (worker: Listed) => readonly MetaEntry[]
  linkTo?: (worker: Listed) => string
  /**
   * When left out, the items get undefined instead of a function that does nothing.
   */
  onDelete?: (worker: Listed) => void
  showAvatars?: boolean
}

/** Workers in a small list. */
export function ShiftAlertWorkerList<Listed extends Worker>({
  workers,
  meta,
  labels,
  linkTo,
  onDelete,
  showAvatars = false,
  ...list
}: ShiftAlertWorkerListProps<Listed>) {
  const titleOf = useTitleOfRole()
  const nameOfWorker = useNameOfWorker()
  // A worker without roles simply gets no role entries. The || also replaces an empty icon string
  // by the general role icon.
  return (
    <List
      {...list}
      items={workers.map((worker) => ({
        key: worker.id,
        title: nameOfWorker(worker),
        ...(showAvatars ? { avatar: worker.user } : { icon: modelIcons.worker.icon }),
        color: 'secondary',
        meta: [
          ...(worker.roles ?? []).map((role) => ({
            key: role.id,
            icon: toIconName(role.icon || modelIcons.role.icon),
            label: titleOf(role),
          })),
          ...(meta?.(worker) ?? []),
        ],
        labels: labels?.(worker),
        linkTo: linkTo?.(worker),
        onDelete: onDelete && (() => onDelete(worker)),
      }))}
    />
  )
}
