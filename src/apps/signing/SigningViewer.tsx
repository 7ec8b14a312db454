/*
 * Shows the contract's PDF with the signing fields drawn over its pages, under a bar with help and
 * the button that leads on or submits. The viewer hands over its controls through a ref; only then
 * do the zoom buttons appear, and the main button too if every field has its page. That button
 * calls sign, which posts the contract, secret and PDF hash. Once this succeeds, the whole viewer
 * gives way to the signed page; an error is shown and leaves the contract open for another try.
 */
import styled from '@emotion/styled'
import { useEffect, useState } from 'react'
import { apiPost } from '@/core/api/request'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useStateRef } from '@/core/util/useStateRef'
import type { SigningVerifyResponse } from '@/domain/records/contracts'
import { KeepWork } from '@/shell/guards/KeepWork'
import { PublicPageFrame } from '@/shell/tenant/PublicPageFrame'
import { ActionFooter } from '@/ui/actions/ActionFooter'
import { IconButton } from '@/ui/buttons/IconButton'
import { loadIcons } from '@/ui/icons/drawings'
import { PdfViewer } from '@/ui/pdf/PdfViewer'
import { stepScale } from '@/ui/pdf/pageLayout'
import { SigningNextOrSubmitButton } from '@/ui/pdf/signing/SigningNextOrSubmitButton'
import { usePdfScrollToPlugin } from '@/ui/pdf/usePdfScrollToPlugin'
import { usePdfZoomPlugin } from '@/ui/pdf/usePdfZoomPlugin'
import type { PdfPageData, PdfViewerControls } from '@/ui/pdf/viewerPlugin'
import { LoadingOverlay } from '@/ui/primitives/loading/LoadingOverlay'
import { Callout } from '@/ui/primitives/notices/Callout'
import { TenantLogo } from '@/ui/primitives/TenantLogo'
import { HiddenText } from '@/ui/primitives/text/HiddenText'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { radius, shadow, space, themeColor } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { SignedPage } from './SignedPage'
import { SigningPageLayer } from './SigningPageLayer'
import { SigningProvider } from './SigningProvider'

interface SigningViewerProps {
  pdfUrl: string
  secret: string
  contractId: number
  response: SigningVerifyResponse
}

/**
 * Defined outside the component, so the viewer gets the same function on every render.
 */
const drawPage = (page: PdfPageData) => <SigningPageLayer {...page} />

/** A contract to read, fill in and sign. */
export function SigningViewer({ pdfUrl, secret, contractId, response }: SigningViewerProps) {
  const { t } = useI18n('signing')
  // The help opens by itself on arrival; the question mark brings it back later.
  const [showsHelp, setShowsHelp] = useState(true)
  const { sign, isSubmitting, isSigned } = useSign({
    contract_id: contractId,
    invitation_secret: secret,
    pdf_hash: response.pdf_hash,
  })
  // nobody signs what they couldn't read
  const [document, setDocument] = useState<PdfViewerControls | null>(null)
  // Pages count from 0: in a document of 3 pages the last is 2, so a field on page 3 has nowhere
  // to show. The contract can still be read then, but the main button is withheld.
  const lacksPage = document && response.fields.some(({ page }) => page >= document.numberOfPages)
  // One plugin serves both sides: the provider asks it to scroll, and the viewer it is plugged
  // into moves.
  const scrollToPlugin = usePdfScrollToPlugin()
  const { customZoomPlugin, zoomTo, zoom } = usePdfZoomPlugin({
    initialZoom: window.screen.availWidth > 1000 ? 1.5 : 'PageWidth',
  })

  // not sooner: the page itself goes first
  useEffect(() => void loadIcons(), [])

  // Stands after all hooks, because React needs the same hooks on every render, also on the one
  // where this turns true.
  if (isSigned) {
    return (
      <PublicPageFrame>
        <SignedPage />
      </PublicPageFrame>
    )
  }
  return (
    <SigningProvider
      response={response}
      secret={secret}
      contractId={contractId}
      scrollTo={scrollToPlugin.scrollTo}
    >
      <Column>
        <HiddenText as="h1">{t('title')}</HiddenText>
        <TopBar>
          <TenantLogo height={50} />
          <Tools>
            <IconButton
              size="large"
              icon="question-circle"
              title={t('help.title')}
              onClick={() => setShowsHelp(true)}
            />
            {document && !lacksPage && <SigningNextOrSubmitButton onSubmit={sign} />}
          </Tools>
        </TopBar>
        {lacksPage && <Callout error message={t('missing-page')} />}
        <Pages>
          <PdfViewer
            ref={setDocument}
            url={pdfUrl}
            plugins={[scrollToPlugin, customZoomPlugin]}
            renderPage={drawPage}
          />
          {document && (
            <ZoomButtons>
              <IconButton
                icon="search-plus"
                title={t('zoom-in')}
                onClick={() => zoomTo(stepScale(zoom, 1))}
              />
              <IconButton
                icon="search-minus"
                title={t('zoom-out')}
                onClick={() => zoomTo(stepScale(zoom, -1))}
              />
            </ZoomButtons>
          )}
        </Pages>
        {isSubmitting && <LoadingOverlay message={t('submitting')} showTenantLogo={false} />}
      </Column>
      {/* what is being drawn stays while there is no connection */}
      <KeepWork />
      {showsHelp && <HelpWindow onClose={() => setShowsHelp(false)} />}
    </SigningProvider>
  )
}

/** Signs once, however often it is asked to. */
function useSign(data: { contract_id: number; invitation_secret: string; pdf_hash: string }) {
  const feedback = useFeedback()
  const [isSubmitting, setIsSubmitting, isSubmittingNow] = useStateRef(false)
  const [isSigned, setIsSigned] = useState(false)

  async function sign() {
    // Reads the ref, not the state: a second click before the next render would still see
    // isSubmitting as false in its closure.
    if (isSubmittingNow.current) return
    setIsSubmitting(true)
    try {
      await apiPost('/signing/sign', { data })
      setIsSigned(true)
    } catch (error) {
      // The error ends here, so the promise of sign fulfils even when the signing failed; isSigned
      // tells the difference.
      void feedback?.showError(error)
    } finally {
      // Also runs after a failure, otherwise the check at the top would block every further
      // attempt.
      setIsSubmitting(false)
    }
  }

  return { sign, isSubmitting, isSigned }
}

/**
 * The footer button and the modal's own way of closing share one handler, so the help ends in the
 * same state either way.
 */
function HelpWindow({ onClose }: { onClose: () => void }) {
  const { t } = useI18n('signing.help')
  return (
    <Modal onClose={onClose}>
      <Window size="md" title={t('title')}>
        <WindowSection>
          <Markdown source={t('body')} />
        </WindowSection>
        <ActionFooter action={{ key: 'close', label: t('close'), onAction: onClose }} />
      </Window>
    </Modal>
  )
}

/**
 * The zero min-height lets the column shrink below the height of its content, so the pages scroll
 * inside the viewer and the bar stays in sight.
 */
const Column = styled.div`
  position: relative;
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
`

/**
 * As a flex item it obeys z-index without being positioned, which keeps its shadow above the pages
 * that follow it.
 */
const TopBar = styled.header`
  z-index: 2;
  flex: none;
  display: flex;
  align-items: center;
  justify-content: space-between;
  gap: ${space(2)};
  min-height: 66px;
  padding: ${space(2, 3)};
  background: ${themeColor('pageBackground')};
  box-shadow: ${shadow()};

  > img {
    min-width: 0;
  }

  /* with large letters the buttons need a line of their own */
  @container (max-width: 14rem) {
    flex-wrap: wrap;
  }
`

/**
 * In a narrow container `display: contents` removes this box, so the buttons become items of the
 * bar itself and can wrap there. The icon is hidden only on a last child that isn't also the
 * first: when the help button stands alone, it keeps its icon.
 */
const Tools = styled.div`
  flex: none;
  display: flex;
  align-items: center;
  gap: 8px;
  max-width: 100%;
  margin-left: auto;

  /* only the main button takes that line, as a whole word */
  @container (max-width: 14rem) {
    display: contents;

    > :last-child:not(:first-child) > .icon {
      display: none;
    }
  }
`

/**
 * Positioned, so that the zoom buttons are placed against this area and not against the whole
 * column.
 */
const Pages = styled.div`
  position: relative;
  flex: 1 1 auto;
  display: flex;
  min-height: 0;

  /* the viewer is the page here */
  > :first-of-type {
    border: none;
    border-radius: 0;
  }

  /* what stands at the very end can be scrolled clear of the zoom buttons */
  [role='region']::after {
    content: '';
    display: block;
    height: 4.5rem;
  }
`

/**
 * Lies beside the viewer in the markup, not inside it, so it keeps its corner while the pages
 * scroll.
 */
const ZoomButtons = styled.div`
  position: absolute;
  right: 8px;
  bottom: 8px;
  z-index: 2;
  display: flex;
  flex-direction: column;
  border-radius: ${radius()};
  background: ${themeColor('pageBackground')};
  box-shadow: ${shadow()};
`
