/*
 * Draws a button in the editor with a caption that can be edited in place, and controls to change
 * its address or delete it. The address is edited in a modal with a form of its own, so nothing
 * reaches the document until that form is submitted. Submitting completes the address, writes it
 * to the node through updateAttributes and closes the modal.
 */
import styled from '@emotion/styled'
import { NodeViewContent, type NodeViewProps, NodeViewWrapper } from '@tiptap/react'
import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { CallToActionAttributes } from '@/domain/records/templates'
import { IconButton } from '@/ui/buttons/IconButton'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { contrastColor, radius, solidColor, space } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { NodeHandle } from './NodeHandle'
import { TemplateValueField } from './TemplateValueField'

const texts = 'components.rich-text-editor.extensions.call-to-action'

/** A button in the text that is edited; one that leads nowhere yet asks for its address. */
export function CallToActionNodeView({ node, updateAttributes, deleteNode }: NodeViewProps) {
  const { t, word } = useI18n(texts)
  const attributes = node.attrs as CallToActionAttributes
  // Read only when the view is mounted: a button without an address opens the modal straight away,
  // one that has an address does not. Later changes of the address don't open it again.
  const [isOpen, setIsOpen] = useState(!attributes.url.value)
  // The caption is the node's own content and is edited as text. The controls are marked as not
  // editable, so that the cursor and typing stay out of them.
  return (
    <NodeViewWrapper>
      <Row>
        <NodeHandle />
        <Caption>
          <NodeViewContent />
        </Caption>
        <Buttons contentEditable={false}>
          <IconButton icon="pencil" size="small" title={t('options.title')} onClick={() => setIsOpen(true)} />
          <IconButton
            icon="trash"
            size="small"
            variant="danger"
            title={word('delete')}
            onClick={() => deleteNode()}
          />
        </Buttons>
      </Row>
      {isOpen && (
        <OptionsModal attributes={attributes} onSave={updateAttributes} onClose={() => setIsOpen(false)} />
      )}
    </NodeViewWrapper>
  )
}

/** Without its scheme "www.vlot.nl" would be a page of the app. */
function completeUrl({ type, value }: CallToActionAttributes['url']): CallToActionAttributes['url'] {
  // Matches only typed text that starts with a dotted name, followed by the end or by one of / ? #
  // and the colon. So a.nl/x matches, but /agenda starts with a slash and mailto: has no dot
  // before its colon, so both stay as they are. An empty value doesn't match either, and a data
  // field is never changed.
  const isDomain = type === 'Custom' && /^[\w-]+(\.[\w-]+)+(?=[/?#:]|$)/.test(value ?? '')
  return { type, value: isDomain ? `https://${value}` : value }
}

interface OptionsModalProps {
  attributes: CallToActionAttributes
  onSave: (attributes: CallToActionAttributes) => void
  onClose: () => void
}

/**
 * Mounted only while it is open, so each time the form starts from the node's current attributes.
 * Closing without submitting drops what was typed; a new button then stays in the text without an
 * address.
 */
function OptionsModal({ attributes, onSave, onClose }: OptionsModalProps) {
  const { t } = useI18n(texts)
  const form = useForm<CallToActionAttributes>({
    initialData: attributes,
    // The address is completed only here, so the text doesn't change under the user's hands while
    // typing. The other attributes, such as the label, are passed on unchanged.
    onSubmit(data) {
      onSave({ ...data, url: completeUrl(data.url) })
      onClose()
    },
  })
  // Only data fields of type url or text pass the filter, as other types can't serve as an
  // address.
  return (
    <Modal onClose={onClose}>
      <Window size="md" title={t('options.title')} icon="hand-pointer">
        <Form form={form} hideDebugSection>
          <TemplateValueField
            name="url"
            label={t('options.url')}
            dataFieldFilter={({ type }) => type === 'url' || type === 'text'}
            input={<TextInput icon="globe" />}
          />
          <FormActions submit={{ label: t('options.title') }} />
        </Form>
      </Window>
    </Modal>
  )
}

const Row = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(2)};
`

const Caption = styled.div`
  min-width: 3rem;
  padding: ${space(2, 3)};
  border-radius: ${radius()};
  background: ${solidColor('primary')};
  color: ${contrastColor('primary')};

  /* the own colour of a data field can't be read here */
  [data-node-view-wrapper] * {
    color: inherit;
  }
`

/**
 * Without flex: none a long caption could squeeze the controls.
 */
const Buttons = styled.span`
  flex: none;
  display: inline-flex;
`
