/*
 * Binds a rich text editor to a form control in both directions. The outer component fixes the
 * extensions, builds a schema from them and checks the value against it; only a value that fits
 * reaches `BoundEditor`. From there edits go to the control as JSON, and a value that changes from
 * outside is written into the editor block by block, without being reported back.
 */
import { createDocument, type Editor, type Extensions, getSchema, type JSONContent } from '@tiptap/core'
import type { Node, Schema } from '@tiptap/pm/model'
import { isEqual, sumBy, zip } from 'es-toolkit'
import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useChange } from '@/core/util/useChange'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import { type FormControl, type FormControlProps, useFormControl } from '../forms/engine/useFormControl'
import { FieldErrorLine } from '../forms/validation/FieldErrorLine'
import { baseExtensions } from './baseExtensions'
import type { RichTextDocument } from './document'
import { RichTextEditorFrame } from './RichTextEditorFrame'
import { SingleLine } from './singleLine'
import { useRichTextEditor } from './useRichTextEditor'

export interface RichTextInputProps extends FormControlProps<RichTextDocument | string | null> {
  singleLine?: boolean
  hideToolbar?: boolean
  /** More kinds of content; read once. */
  extensions?: Extensions
}

type RichTextControl = FormControl<RichTextDocument | string | null>

/** An editor that doesn't know some content would drop it, and store the text without it. */
function canEdit(content: RichTextControl['value'], schema: Schema): boolean {
  // Empty values and strings pass unchecked; for JSON, `nodeFromJSON` throws when it meets a node
  // or mark the schema lacks.
  if (!content || typeof content === 'string') return true
  try {
    return Boolean(schema.nodeFromJSON(content))
  } catch (error) {
    console.warn('Could not edit the text', error)
    return false
  }
}

export default function LoadedRichTextInput(props: RichTextInputProps) {
  const { singleLine, hideToolbar, extensions = [], ...controlProps } = props
  const control = useFormControl<RichTextDocument | string | null>(controlProps)
  const { t } = useI18n('components.rich-text-editor')
  // Built on the first render only, so the schema that is checked and the editor have the same
  // extensions. A later change of `singleLine` doesn't add or remove `SingleLine` here.
  const [ownExtensions] = useState(() => [
    ...baseExtensions,
    ...(singleLine ? [SingleLine] : []),
    ...extensions,
  ])
  const [schema] = useState(() => getSchema(ownExtensions))
  const isEditable = useMemo(() => canEdit(control.value, schema), [control.value, schema])
  if (!isEditable) return <FieldErrorLine error={{ message: t('unknown-content') }} />
  return (
    <BoundEditor
      control={control}
      extensions={ownExtensions}
      singleLine={singleLine}
      hideToolbar={hideToolbar}
    />
  )
}

const sumSizes = (blocks: readonly Node[]) => sumBy(blocks, ({ nodeSize }) => nodeSize)

/**
 * Replaces the blocks between the first and the last that differ. The others keep their place on the page: a window
 * that is open for one would else become that of its neighbour.
 */
function replaceText({ commands, schema }: Editor, content: JSONContent | string): void {
  const next = createDocument(content, schema).children
  commands.command(({ tr }) => {
    const current = tr.doc.children
    // Gives the index of the first pair that differs, or where the shorter list ends; -1 means
    // that both lists are equal.
    const countSame = (blocks: readonly Node[], others: readonly Node[]) =>
      zip(blocks, others).findIndex(([one, other]) => !one || !other || !one.eq(other))
    const start = countSame(current, next)
    if (start < 0) return false
    // Counts from the back, and only in what follows `start`, so that no block is counted at both
    // ends: for A, A becoming A, `start` is 1 and `end` 0.
    const end = countSame(current.slice(start).reverse(), next.slice(start).reverse())
    const from = sumSizes(current.slice(0, start))
    // Block sizes add up to document positions. If A, B, C of sizes 4, 5, 6 become A, X, C, then
    // `start` and `end` are 1, and X replaces the range from 4 to 9.
    const to = from + sumSizes(current.slice(start, current.length - end))
    // `preventUpdate` keeps `onUpdate` from firing, which would hand the form its own value back
    // as an edit.
    tr.replaceWith(from, to, next.slice(start, next.length - end)).setMeta('preventUpdate', true)
    return true
  })
}

interface BoundEditorProps extends Pick<RichTextInputProps, 'singleLine' | 'hideToolbar'> {
  control: RichTextControl
  extensions: Extensions
}

function BoundEditor({ control, extensions, singleLine, hideToolbar }: BoundEditorProps) {
  const latestControl = useRef(control)
  // Runs after each render, so that `onUpdate` reaches the newest `onChange` even when the editor
  // holds an older callback.
  useLayoutEffect(() => {
    latestControl.current = control
  })
  const editor = useRichTextEditor({
    extensions,
    content: (control.value as JSONContent | string | null) ?? '',
    parseOptions: { preserveWhitespace: 'full' },
    onUpdate: ({ editor }) => latestControl.current.onChange(editor.getJSON() as RichTextDocument),
  })

  // a text that comes from elsewhere: the form was reset, or its record has changed
  useChange(useSteadyValue(control.value), (value) => {
    const content = (value as JSONContent | string | null | undefined) ?? ''
    // An edit made here comes back as the control's value and equals the editor's JSON, so it is
    // not written again.
    if (editor && !isEqual(content, editor.getJSON())) replaceText(editor, content)
  })

  const { autoFocus, ...inputAttributes } = control.inputAttributes
  // As a string, the attributes can be compared by content: the effect below runs when one of them
  // changes, not whenever a render makes a new object. `autoFocus` is left out and goes to the
  // frame.
  const attributes = JSON.stringify({
    role: 'textbox',
    'aria-multiline': !singleLine,
    ...control.groupAttributes,
    ...inputAttributes,
  })
  useEffect(() => {
    editor?.setOptions({ editorProps: { attributes: JSON.parse(attributes) } })
  }, [editor, attributes])

  if (!editor) return null
  return (
    <RichTextEditorFrame
      editor={editor}
      singleLine={singleLine}
      hideToolbar={hideToolbar}
      autoFocus={autoFocus}
    />
  )
}
