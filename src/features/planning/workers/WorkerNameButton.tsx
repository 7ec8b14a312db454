/*
 * Renders a worker's avatar and name as a button that passes its click on to the row, unless that
 * click began while the menu was open. The press records the menu's state in a ref and the click
 * reads it afterwards, so the two handlers depend on that order.
 */
import styled from '@emotion/styled'
import { type MouseEventHandler, useRef } from 'react'
import { toReadableName } from '@/core/text/readableName'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import type { Worker } from '@/domain/records/people'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { Avatar } from '@/ui/primitives/Avatar'
import { readableColor, space } from '@/ui/theme/styles'

interface WorkerNameButtonProps {
  worker: Pick<Worker, 'id' | 'user'>
  isMenuOpen: boolean
  disabled?: boolean
  onClick: MouseEventHandler
}

/** Who a row is about. It opens the row's menu, for which the keyboard has the button at the row's end. */
export function WorkerNameButton({ worker, isMenuOpen, disabled, onClick }: WorkerNameButtonProps) {
  const { user } = worker
  const firstName = toReadableName(user?.first_name)
  // The rest of the name is what follows the first name, by length: "Anna de Vries" less the 4
  // characters of "Anna" leaves "de Vries". This counts on the full name beginning with the same
  // readable first name.
  const otherNames = useNameOfWorker()(worker).slice(firstName.length).trim()
  // an open menu closes at the press, before the click
  const isClosing = useRef(false)
  return (
    <Person
      type="button"
      tabIndex={-1}
      disabled={disabled}
      onPointerDown={() => {
        // By the time of the click isMenuOpen may already be false, and the click would open the
        // menu again.
        isClosing.current = isMenuOpen
      }}
      onClick={(event) => !isClosing.current && onClick(event)}
    >
      <Avatar user={user} size="small" />
      <span className="name">
        {firstName} <span className="last-name">{otherNames}</span>
      </span>
    </Person>
  )
}

const Person = styled.button`
  flex: 0 1 auto;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  min-width: 0;
  height: 100%;
  padding: 0;
  border: none;
  background: none;
  color: inherit;
  font: inherit;
  text-align: left;

  .name {
    display: -webkit-box;
    -webkit-box-orient: vertical;
    -webkit-line-clamp: 2;
    overflow: hidden;
    line-height: 1.25;
  }

  .last-name {
    color: ${readableColor('muted')};
  }

  &:enabled {
    cursor: pointer;
  }

  ${hoverMedia} {
    &:enabled:hover .name {
      text-decoration: underline;
    }
  }
`
