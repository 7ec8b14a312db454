/*
 * Checks a signing link with the server and then shows the contract, an error or a way to retry.
 * The outer component supplies theme, feedback and texts; the inner one makes the request once
 * these texts are there. The contract id and the secret from the link go with both the check and
 * the PDF's address.
 */
import { useApiQuery } from '@/core/actions/useApiQuery'
import { buildApiUrl } from '@/core/api/url'
import { I18nBundleGate } from '@/core/i18n/I18nBundleGate'
import { useCoreScreens } from '@/core/screens/context'
import type { SigningVerifyResponse } from '@/domain/records/contracts'
import { AppContainer } from '@/shell/AppContainer'
import { GuardedFeedback } from '@/shell/guards/GuardedFeedback'
import { isRefusal } from '@/shell/sign-in/isRefusal'
import { RetryScreen } from '@/shell/sign-in/RetryScreen'
import { PublicPageFrame } from '@/shell/tenant/PublicPageFrame'
import { TenantThemeProvider } from '@/shell/tenant/TenantThemeProvider'
import { SigningErrorPage } from './SigningErrorPage'
import { SigningViewer } from './SigningViewer'

const bundles = ['signing', 'words', 'enums', 'components', 'modules', 'validation']

interface SigningLink {
  /** The contract's id. */
  c: string
  /** Of the invitation. */
  secret: string
}

/** Where someone who was invited signs a contract, without an account. */
export default function PublicSigningPage({ c, secret }: SigningLink) {
  // The key changes with the link, so another contract or secret mounts afresh and keeps no state
  // of the one before.
  return (
    <TenantThemeProvider type="public">
      <GuardedFeedback>
        <AppContainer>
          <I18nBundleGate bundles={bundles}>
            <VerifiedContract key={`${c}/${secret}`} c={c} secret={secret} />
          </I18nBundleGate>
        </AppContainer>
      </GuardedFeedback>
    </TenantThemeProvider>
  )
}

// what the signer has filled in since isn't in a new answer's way
const readOnce = { staleTime: Number.POSITIVE_INFINITY, gcTime: 0, refetchOnReconnect: false }

function VerifiedContract({ c, secret }: SigningLink) {
  const { LoadingScreen } = useCoreScreens()
  const {
    raw: response,
    error,
    isFetching,
    refetch,
  } = useApiQuery<never, SigningVerifyResponse>(
    '/signing/verify',
    { params: { c, secret }, deserialize: false },
    readOnce,
    true,
  )
  // While a retry runs the old error is passed over, so the loading screen shows as long as there
  // is no response. A refusal gets no retry button here; other errors do.
  if (error && !isFetching) {
    return isRefusal(error) ? (
      <SigningErrorPage error={error} />
    ) : (
      <PublicPageFrame>
        <RetryScreen error={error} onRetry={refetch} />
      </PublicPageFrame>
    )
  }
  if (!response) return <LoadingScreen />
  // `URLSearchParams` escapes the secret: `a+b` is sent as `a%2Bb`, where a bare plus would be
  // read as a space.
  return (
    <SigningViewer
      contractId={Number.parseInt(c, 10)}
      secret={secret}
      pdfUrl={`${buildApiUrl('/signing/contract.pdf')}?${new URLSearchParams({ c, secret })}`}
      response={response}
    />
  )
}
