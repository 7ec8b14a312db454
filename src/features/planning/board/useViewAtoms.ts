/*
 * Ties two view settings to local storage, each with a default and a check that tells whether a
 * value can be used.
 */
import { useLocalStorageAtom } from '@/core/util/useLocalStorageAtom'
import { PlanningCellMetaData } from '../grid/cellMeta'
import type { PlanningAtoms } from './planningContext'

const isBoolean = (value: unknown): value is boolean => typeof value === 'boolean'
/**
 * Null passes beside the listed keys, as it is a valid setting of its own and differs from the
 * default.
 */
const isCellMeta = (value: unknown): value is PlanningCellMetaData | null =>
  value === null || PlanningCellMetaData.keys.some((key) => key === value)

/** What the user wants to see in the cells, remembered on the device. */
export const useViewAtoms = (): Pick<PlanningAtoms, 'showPartialAvailabilityAtom' | 'cellMetaAtom'> => ({
  showPartialAvailabilityAtom: useLocalStorageAtom({
    key: 'planning-show-partial-availability',
    default: false,
    isUsable: isBoolean,
  }),
  cellMetaAtom: useLocalStorageAtom<PlanningCellMetaData | null>({
    key: 'planning-cell-meta',
    default: 'WorkerRate',
    isUsable: isCellMeta,
  }),
})
