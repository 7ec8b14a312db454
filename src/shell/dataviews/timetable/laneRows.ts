import { mapValues } from 'es-toolkit/object'
import type { Lane } from './useTimetableLanes'

/** What is drawn at once of a lane: all of it, or one shift of each day. */
export interface LaneRow extends Pick<Lane, 'key' | 'shiftsByDate'> {
  lane: Lane
  isFirst: boolean
  isOdd: boolean
}

/** The most shifts of a day in a lane that is drawn as a whole. */
const shortLane = 8

/** Parts long lanes, such as that of all open shifts, so that no more of them is drawn than is in view. */
export const listLaneRows = (lanes: readonly Lane[]): LaneRow[] =>
  lanes.flatMap((lane, laneIndex): LaneRow[] => {
    const { key, shiftsByDate } = lane
    const isOdd = laneIndex % 2 === 1
    const length = Math.max(0, ...Object.values(shiftsByDate).map((shifts) => shifts?.length ?? 0))
    if (length <= shortLane) return [{ key, lane, shiftsByDate, isFirst: true, isOdd }]
    return Array.from({ length }, (_, index) => ({
      key: `${key}:${index}`,
      lane,
      shiftsByDate: mapValues(shiftsByDate, (shifts) => shifts?.slice(index, index + 1)),
      isFirst: index === 0,
      isOdd,
    }))
  })
