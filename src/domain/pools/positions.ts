import { sumBy } from 'es-toolkit'
import type { Shift } from '@/domain/records/shifts'
import { isOpenShift } from '@/domain/shifts/rules'

type CountedShift = Pick<Shift, 'status' | 'number_of_workers' | 'worker_ids_in_concept'>

const countInConcept = ({ worker_ids_in_concept }: CountedShift) => worker_ids_in_concept?.length ?? 0

/** How many workers the shifts ask for, whatever has become of them since. */
export const countPositions = (shifts: readonly CountedShift[], subtractConceptWorkers = false): number =>
  sumBy([...shifts], (shift) => {
    const positions = shift.number_of_workers ?? 1
    // planners may have more workers in mind than a shift needs
    return subtractConceptWorkers ? Math.max(positions - countInConcept(shift), 0) : positions
  })

/** How many workers the open shifts still ask for. */
export const countOpenPositions = (shifts: readonly CountedShift[], subtractConceptWorkers = false): number =>
  countPositions(shifts.filter(isOpenShift), subtractConceptWorkers)

/** How many workers planners have in mind for the open shifts. */
export const countConceptPositions = (shifts: readonly CountedShift[]): number =>
  sumBy(shifts.filter(isOpenShift), countInConcept)
