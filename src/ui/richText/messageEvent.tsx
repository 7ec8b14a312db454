import { createContext, type ReactNode, useContext, useMemo } from 'react'
import type { TreeAttribute } from '@/core/enums/attributeTree'
import type { TranslationValue } from '@/core/i18n/translationValue'

/** A value that an event offers to its messages, or a group of them. */
export interface DataField extends TreeAttribute {
  label?: TranslationValue | null
  attributes?: readonly DataField[] | null
}

interface MessageWidget {
  id: string
  title: string
  icon?: string | null
  color?: string | null
  data_paths: readonly string[]
}

/** What the editors of a message read of the event that sends it. */
export interface MessageEvent {
  data_schema: readonly DataField[]
  widgets: readonly MessageWidget[]
}

interface DataFieldAttributes {
  attributes: readonly DataField[]
}

const MessageEventContext = createContext<MessageEvent | null>(null)
const DataFieldAttributesContext = createContext<DataFieldAttributes>({ attributes: [] })

/** The event around a component, of the type that its provider got. */
export const useMessageEvent = <Event extends MessageEvent = MessageEvent>(): Event | null =>
  useContext(MessageEventContext) as Event | null

export const useDataFieldAttributes = (): DataFieldAttributes => useContext(DataFieldAttributesContext)

interface DataFieldAttributesProviderProps extends DataFieldAttributes {
  children?: ReactNode
}

/** Says which data fields the editors below can insert. */
export function DataFieldAttributesProvider({ attributes, children }: DataFieldAttributesProviderProps) {
  const value = useMemo(() => ({ attributes }), [attributes])
  return <DataFieldAttributesContext value={value}>{children}</DataFieldAttributesContext>
}

/** Says which event the messages below belong to. */
export const MessageEventProvider = ({ event, children }: { event: MessageEvent; children?: ReactNode }) => (
  <MessageEventContext value={event}>
    <DataFieldAttributesProvider attributes={event.data_schema}>{children}</DataFieldAttributesProvider>
  </MessageEventContext>
)
