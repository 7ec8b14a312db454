/**
 * Everything that lies over the page is a child of one element at its end, in the order in which it opened:
 * menus, popovers and dialogs alike. So a dialog that a menu opens lies over the menu, and what lies over a
 * layer belongs to it: a press in there is no press outside.
 */
export function getLayerRoot(): HTMLElement {
  const existing = document.getElementById('layers')
  if (existing) return existing
  const root = document.createElement('div')
  root.id = 'layers'
  document.body.append(root)
  return root
}

/** The stacking level of all layers; the later one lies on top. */
export const layerLevel = 25

/** Whether something stands in a layer, or in one that opened over it. */
export function isInOrOverLayer(layer: Element, node: Node): boolean {
  if (layer.contains(node)) return true
  const root = getLayerRoot()
  if (!root.contains(node)) return false
  const follows = layer.compareDocumentPosition(node) & Node.DOCUMENT_POSITION_FOLLOWING
  return !root.contains(layer) || Boolean(follows)
}
