/*
 * Joins a menu panel to a positioning layer that is open for as long as the component is mounted,
 * so the parent shows and hides it by rendering it or not. `onClose` serves both the layer and the
 * moment after an action has run.
 */
import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { AnchoredLayer } from '../overlays/AnchoredLayer'
import { solidColor } from '../theme/styles'
import { ContextMenuPanel } from './ContextMenuPanel'

interface AnchoredMenuProps
  extends Pick<ComponentProps<typeof ContextMenuPanel>, 'items' | 'wide'>,
    Pick<ComponentProps<typeof AnchoredLayer>, 'anchor' | 'placement'> {
  onClose: () => void
}

/** An open menu with a `MenuHeader`, beside the element that it belongs to. */
export const AnchoredMenu = ({ items, wide, onClose, ...layer }: AnchoredMenuProps) => (
  <AnchoredLayer isOpen showArrow onClose={onClose} {...layer}>
    <Panel items={items} wide={wide} onSelectItem={onClose} />
  </AnchoredLayer>
)

/**
 * The selector reaches the sibling after the panel, because the panel hands its class name to its
 * outermost element.
 */
const Panel = styled(ContextMenuPanel)`
  /* the arrow belongs to the header */
  + span {
    border: none;
    background: linear-gradient(135deg, transparent 50%, ${solidColor('primary')} 50%);
  }
`
