/*
 * Loads the PDF of a contract template and, once it is there, shows its pages beside a sidebar of
 * field kinds to drag onto them. The provider wraps both, so pages, sidebar and drag preview work
 * on the same fields, selection and drag state. The zoom plugin feeds the viewer and also gives
 * the preview its scale, so a dragged field has the size it will have on the page.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import type { StoredFile } from '@/ui/files/storedFile'
import { mediaBelow, orLargeLetters } from '@/ui/layout/breakpoints'
import { PdfViewer } from '@/ui/pdf/PdfViewer'
import { usePdfZoomPlugin } from '@/ui/pdf/usePdfZoomPlugin'
import type { PdfPageData } from '@/ui/pdf/viewerPlugin'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import { space } from '@/ui/theme/styles'
import {
  ContractTemplateEditorProvider,
  type ContractTemplateEditorProviderProps,
} from './ContractTemplateEditorProvider'
import { useContractTemplateEditor } from './editorContext'
import { mergeFieldHighlightPlugin } from './mergeFields'
import { TemplateDragPreview } from './TemplateDragPreview'
import { TemplateEditorSidebar } from './TemplateEditorSidebar'
import { TemplatePageLayer } from './TemplatePageLayer'
import { useContractTemplatePdf } from './useContractTemplatePdf'

interface ContractTemplateEditorProps extends Omit<ContractTemplateEditorProviderProps, 'children'> {
  /** The contract's template. */
  file: StoredFile
}

/** Places the fields that the parties of a contract fill in on the pages of its template. */
export function ContractTemplateEditor({ file, ...provider }: ContractTemplateEditorProps) {
  const { t } = useI18n('modules.contracts.templates.editor')
  const pdf = useContractTemplatePdf(file)
  // These two returns narrow the result to the loaded state, the only one in which the address is
  // used. Until then no provider is mounted, so nothing can change the fields.
  if (pdf.status === 'Loading') return <LoadingScreen message={t('loading')} />
  if (pdf.status === 'Error') return <ErrorMessage error={pdf.error} onRetry={pdf.retry} />
  return (
    <ContractTemplateEditorProvider {...provider}>
      <TemplatePages url={pdf.url} />
    </ContractTemplateEditorProvider>
  )
}

/**
 * Plugin and page renderer are made once, outside the components, so the viewer gets the same ones
 * at each render. They must therefore hold nothing that belongs to a single editor.
 */
const mergeFieldPlugin = mergeFieldHighlightPlugin()
const renderPage = (page: PdfPageData) => <TemplatePageLayer {...page} />

/** The pages of a PDF beside the kinds of field to put on them. @public */
export function TemplatePages({ url }: { url: string }) {
  // This ref marks the element around the viewer. After a deletion, a field box looks in it for
  // the region that takes the keyboard focus.
  const { viewer } = useContractTemplateEditor()
  const { customZoomPlugin, zoom } = usePdfZoomPlugin({ initialZoom: 'PageWidth' })
  return (
    <Columns>
      <Pages ref={viewer}>
        <PdfViewer
          url={url}
          defaultLayout
          plugins={[mergeFieldPlugin, customZoomPlugin]}
          renderPage={renderPage}
        />
      </Pages>
      <TemplateDragPreview scale={zoom} />
      <TemplateEditorSidebar />
    </Columns>
  )
}

/**
 * The sidebar takes 40% of the width up to 300px: 240px in a width of 600px, and the full 300px
 * from 750px on. The height stays between 480px and 1200px, so a window 1000px high gives 780px.
 */
const Columns = styled.div`
  display: grid;
  grid-template: minmax(0, 1fr) / minmax(0, 1fr) min(300px, 40%);
  gap: ${space(3)};
  height: clamp(480px, 100dvh - 220px, 1200px);

  /* the kinds begin in sight, and are as high as they need: the editor itself scrolls */
  ${mediaBelow('sm')}${orLargeLetters} {
    grid-template: 45dvh max-content / minmax(0, 1fr);
    height: auto;
  }
`

const Pages = styled.div`
  display: flex;
  min-height: 0;
`
