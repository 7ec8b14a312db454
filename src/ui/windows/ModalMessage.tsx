import { type ReactNode, useContext } from 'react'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { ModalLabelContext } from './modalClose'

interface ModalMessageProps {
  /** Markdown. */
  source: ReactNode
  /** There is no other title. */
  isTitle?: boolean
}

/** What a modal is about: a screen reader tells it when the modal opens, also when the focus is in a field below it. */
export function ModalMessage({ source, isTitle = false }: ModalMessageProps) {
  const { titleId, messageId } = useContext(ModalLabelContext)
  return (
    <div id={isTitle ? titleId : messageId}>
      <Markdown source={source} />
    </div>
  )
}
