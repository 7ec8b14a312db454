import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { DocumentType } from '@/domain/records/documents'
import { LevelledHeading } from '@/ui/primitives/text/headingLevel'
import { SmallNote } from '@/ui/primitives/text/SmallNote'
import { fontSize, fontWeight, headingFontStyle, ownProps, readableColor, space } from '@/ui/theme/styles'

export interface DocumentTypeFieldsProps {
  /** Path of the item in the form. */
  name: string
  documentType: DocumentType
  /** Help under the title. */
  info?: string
}

interface DocumentTypeHeaderProps extends Omit<DocumentTypeFieldsProps, 'name'> {
  /** Something is being added: the title then stands out. */
  isActive: boolean
  /** The button beside it. */
  children?: ReactNode
}

export function DocumentTypeHeader({ documentType, info, isActive, children }: DocumentTypeHeaderProps) {
  const { tt } = useI18n()
  return (
    <Header>
      <div>
        <Title isActive={isActive}>{tt(documentType.title)}</Title>
        {info && <SmallNote>{info}</SmallNote>}
      </div>
      {children}
    </Header>
  )
}

const Header = styled.div`
  display: flex;
  align-items: center;
  justify-content: space-between;
  gap: ${space(3)};

  /* with large letters */
  @container (max-width: 14rem) {
    flex-wrap: wrap;
  }
`

const Title = styled(LevelledHeading, ownProps())<{ isActive: boolean }>`
  margin: 0;
  ${headingFontStyle}
  font-size: ${fontSize(3)};
  font-weight: ${({ isActive, theme }) => fontWeight(isActive ? 'heading' : 'body')({ theme })};
  color: ${readableColor('primary')};
`
