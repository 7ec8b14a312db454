import '@tiptap/core'

interface DataFieldNodeAttributes {
  /** Dotted path into the data of the event that sends the message. */
  fieldName: string
  label?: string
  icon?: string
  /** The labels of the groups around the field. */
  group?: string
}

interface WidgetNodeAttributes {
  id: string
  title: string
  icon?: string | null
  dataPath?: string | null
}

// the nodes of message templates bring these commands; the toolbar offers them where they are
declare module '@tiptap/core' {
  interface Commands<ReturnType> {
    callToAction: { insertCallToAction: (attributes?: Record<string, unknown>) => ReturnType }
    dataField: { insertDataField: (attributes: DataFieldNodeAttributes) => ReturnType }
    widget: { insertWidget: (attributes: WidgetNodeAttributes) => ReturnType }
  }
}
