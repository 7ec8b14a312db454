import { minBy, sumBy } from 'es-toolkit'
import { flushSync } from 'react-dom'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import { SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import { type FieldKind, useContractTemplateEditor } from './editorContext'
import { getFieldBox, getSharedArea, moveBox, type Point, toPagePoint } from './fieldGeometry'
import { getFieldElementId, isTemplateFieldComplete } from './templateFields'

/** In PDF points: how far on a field tries for a place that is free. */
const step = 16

/** Gives the function that puts a new field in the middle of what the viewer shows: the way without dragging. */
export function usePlaceInSight(): (kind: FieldKind) => void {
  const { fields, setFields, viewer } = useContractTemplateEditor()
  return (kind) => {
    const sight = viewer.current && findSight(viewer.current)
    if (!sight) return
    const { page, pageSize, middle } = sight
    const size = SigningTemplateFieldType.enum[kind.type].defaultSize
    const corner = { x: middle.x - size.width / 2, y: middle.y - size.height / 2 }
    const place = (by: Point) =>
      moveBox({ ...corner, ...size }, by, { page: pageSize, others: [], snapDistance: 0 })
    const others = fields.filter((other) => other.page === page).map(getFieldBox)
    const down = Array.from({ length: Math.ceil(pageSize.height / step) }, (_, index) => index * step)
    // at the foot of a page there is room above only
    const places = [...down, ...down.map((distance) => -distance)].map((y) => place({ x: 0, y }))
    // what parties write over each other can't be read; on a full page it is the least that can be
    const { x, y } =
      minBy(places, (box) => sumBy(others, (other) => getSharedArea(box, other))) ?? place({ x: 0, y: 0 })
    const field: SigningTemplateField = { page, key: crypto.randomUUID(), ...kind, x, y }
    flushSync(() => setFields([...fields, field]))
    // one that isn't complete asks for its settings first
    if (isTemplateFieldComplete(field)) {
      document.querySelector<HTMLElement>(`#${getFieldElementId(field.key)} > button`)?.focus()
    }
  }
}

/** The page in the middle of the viewer, and its point there. */
function findSight(viewer: HTMLElement) {
  const { left, right, top, bottom } = viewer.getBoundingClientRect()
  const middle = { x: (left + right) / 2, y: (top + bottom) / 2 }
  const pages = [...viewer.querySelectorAll<HTMLElement>('[data-page-index]')].map((element) => {
    const box = element.getBoundingClientRect()
    return { element, box, distance: Math.max(box.top - middle.y, middle.y - box.bottom) }
  })
  const [nearest] = pages.sort((one, other) => one.distance - other.distance)
  if (!nearest) return null
  const { element, box } = nearest
  const scale = Number(element.dataset.scale)
  return {
    page: Number(element.dataset.pageIndex),
    pageSize: { width: box.width / scale, height: box.height / scale },
    middle: toPagePoint(middle, box, scale),
  }
}
