/*
 * Shows a drawing by name and fetches its module when it is first rendered. The illustrations
 * table ties a name to a viewBox and a lazy component, and Illustration wraps that component in an
 * svg that is there before the drawing arrives. The viewBox stands here and not in the drawing's
 * file, so the two must be changed together.
 */
import { type ComponentType, lazy, Suspense, type SVGAttributes } from 'react'
import type { DrawingProps } from './drawing'

interface DrawingFile {
  default: ComponentType<DrawingProps>
}

/**
 * lazy keeps what its load settled to, so after a failed fetch this empty component stays until
 * the page is reloaded.
 */
const noDrawing: DrawingFile = { default: () => null }

/** A drawing is decoration: the screen goes on without it when it can't be fetched. */
const drawing = (load: () => Promise<DrawingFile>) => lazy(() => load().catch(() => noDrawing))

const illustrations = {
  NotFound: { viewBox: '0 0 797.5 834.5', Drawing: drawing(() => import('./drawings/NotFound')) },
  '404': { viewBox: '0 0 672.532 738.394', Drawing: drawing(() => import('./drawings/FlyingSaucer')) },
  Search: { viewBox: '0 0 982.487 763.014', Drawing: drawing(() => import('./drawings/Search')) },
  WorkInProgress: { viewBox: '0 0 578 578', Drawing: drawing(() => import('./drawings/WorkInProgress')) },
  Error: { viewBox: '0 0 1119.609 699', Drawing: drawing(() => import('./drawings/Error')) },
  ScriptError: { viewBox: '0 0 1022.7 785.81', Drawing: drawing(() => import('./drawings/ScriptError')) },
  NoContentYet: { viewBox: '0 0 550.71 567.986', Drawing: drawing(() => import('./drawings/NoContentYet')) },
  NoData: { viewBox: '0 0 647.636 632.174', Drawing: drawing(() => import('./drawings/NoData')) },
  RealtimeSync: { viewBox: '0 0 728.252 598.943', Drawing: drawing(() => import('./drawings/RealtimeSync')) },
}

export type IllustrationName = keyof typeof illustrations

/**
 * Object.keys puts keys that are whole numbers first, so this list starts with 404 and not with
 * NotFound.
 */
export const illustrationNames = Object.keys(illustrations) as IllustrationName[]

interface IllustrationProps extends SVGAttributes<SVGSVGElement> {
  name: IllustrationName
  /** The colour of the drawing's accents. */
  primaryColor?: string
}

/** One of the system's drawings, as large as the room it is given. */
export function Illustration({ name, primaryColor = '#f00', ...props }: IllustrationProps) {
  // A name from untyped data may be missing from the table; hasOwn also turns down inherited keys
  // such as toString, which a plain lookup would find.
  if (!Object.hasOwn(illustrations, name)) return null
  const { viewBox, Drawing } = illustrations[name]
  return (
    <svg viewBox={viewBox} aria-hidden {...props}>
      <Suspense>
        <Drawing primaryColor={primaryColor} />
      </Suspense>
    </svg>
  )
}
