import styled from '@emotion/styled'
import { DocumentFieldsBlock } from '@/blocks/documents/DocumentFieldsBlock'
import { useI18n } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { useOnOpen } from '@/core/util/useOnOpen'
import { Button } from '@/ui/buttons/Button'
import { IconButton } from '@/ui/buttons/IconButton'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { handsOnFocus } from '@/ui/overlays/focusable'
import { fontWeight, radius, space, surfaceBackground } from '@/ui/theme/styles'
import { type DocumentTypeFieldsProps, DocumentTypeHeader } from './DocumentTypeHeader'

interface MultipleDocumentsFieldProps extends DocumentTypeFieldsProps {
  /** At least one. */
  required: boolean
}

/** Documents of one kind, as many as the user has. */
export function MultipleDocumentsField({ name, documentType, info, required }: MultipleDocumentsFieldProps) {
  const { t, tt, word } = useI18n('signup.add-documents.multiple')
  const list = `${name}.documents`
  const { itemIds, append, remove } = useFieldArray({ name: list })
  const add = () => append({})
  useOnOpen(() => {
    if (required && !itemIds.length) add()
  })
  return (
    <>
      <DocumentTypeHeader documentType={documentType} info={info} isActive={itemIds.length > 0}>
        {!itemIds.length && <Button ref={handsOnFocus} plain icon="plus" label={word('add')} onClick={add} />}
      </DocumentTypeHeader>
      {itemIds.map((id, position) => (
        <Item key={id}>
          <Number>{position + 1}</Number>
          <Fields>
            <DocumentFieldsBlock hideTitle documentType={documentType} name={`${list}.${position}`} />
          </Fields>
          {!(required && position === 0) && (
            <IconButton
              icon="trash"
              variant="muted"
              title={labelled(word('delete'), `${tt(documentType.title)} ${position + 1}`)}
              onClick={() => remove(position)}
            />
          )}
        </Item>
      ))}
      {itemIds.length > 0 && (
        <Button
          outline
          variant="secondary"
          icon="plus"
          label={t('add-another', { title: tt(documentType.title) })}
          onClick={add}
        />
      )}
    </>
  )
}

const Item = styled.div`
  display: grid;
  grid-template-columns: auto minmax(0, 1fr) auto;
  align-items: start;
  gap: ${space(3)};
  padding: ${space(2)};
  border-radius: ${radius()};

  &:nth-of-type(odd) {
    background: ${surfaceBackground('OddItem')};
  }

  ${mobileMedia} {
    grid-template-columns: 1fr auto;
    gap: 0;
  }
`

const Number = styled.span`
  padding-top: ${space(2)};
  font-weight: ${fontWeight('bold')};
`

const Fields = styled.div`
  min-width: 0;

  /* below the number and the button */
  ${mobileMedia} {
    grid-area: 2 / 1 / auto / -1;
  }
`
