/*
 * Draws shortcuts as key caps. Each shortcut is split at its dots, and a part shows its entry in
 * keyNames or else its own text, with "+" between parts and "/" between alternative shortcuts.
 */
import styled from '@emotion/styled'
import { Fragment, type ReactNode } from 'react'
import { isMacOS } from '@/core/device/shell'
import { toArray } from '@/core/util/lists'
import { IconGlyph } from '../icons/IconGlyph'
import { borderLine, fontSize, readableColor } from '../theme/styles'
import type { KeyboardShortcuts } from './shortcuts'

/**
 * Built once when the module loads, so isMacOS has to be settled by then. Icons that stand alone
 * have a title to name the key; the arrow of shift has its word beside it.
 */
const keyNames: { [part: string]: ReactNode } = {
  meta: isMacOS ? '⌘ command' : <IconGlyph icon="windows" title="windows" />,
  alt: isMacOS ? '⌥ option' : 'alt',
  shift: (
    <>
      <IconGlyph icon="arrow-alt-up" /> shift
    </>
  ),
  up: <IconGlyph icon="arrow-up" title="up" />,
  down: <IconGlyph icon="arrow-down" title="down" />,
  left: <IconGlyph icon="arrow-left" title="left" />,
  right: <IconGlyph icon="arrow-right" title="right" />,
}

/** A shortcut as the key caps of the user's own keyboard. */
export const KeyboardShortcutHint = ({ keys }: { keys: KeyboardShortcuts }) => (
  <Keys>
    {toArray(keys).map((shortcut, index) => (
      <Fragment key={shortcut}>
        {index > 0 && '/'}
        {shortcut.split('.').map((part, position) => (
          <Fragment key={part}>
            {position > 0 && '+'}
            <KeyCap>{keyNames[part] ?? part}</KeyCap>
          </Fragment>
        ))}
      </Fragment>
    ))}
  </Keys>
)

/**
 * May stand below the component, which reads it only when it renders.
 */
const Keys = styled.span`
  display: inline-flex;
  align-items: center;
  gap: 2px;
  color: ${readableColor('muted')};
  font-size: ${fontSize(0)};
  white-space: nowrap;
`

/**
 * Browsers give kbd a monospace font by default, hence the inherited one.
 */
const KeyCap = styled.kbd`
  padding: 2px 4px;
  border: ${borderLine};
  border-radius: 4px;
  font-family: inherit;
`
