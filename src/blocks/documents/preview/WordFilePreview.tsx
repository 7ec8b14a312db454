/*
 * Fetches a stored file, converts it to HTML and shows that on a white sheet. The query keeps the
 * HTML under the file's id, so previews of the same file share one result. A loader fills the
 * place during the first read, while a later one leaves the old page standing under a progress
 * bar.
 */
import styled from '@emotion/styled'
import { useQuery } from '@tanstack/react-query'
import { isApiError } from '@/core/api/errors'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { fetchFile } from '@/ui/files/storedFile'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { Callout } from '@/ui/primitives/notices/Callout'
import { shadow, space } from '@/ui/theme/styles'
import { ProgressBar } from '@/ui/windows/ProgressBar'

async function readWordFile(fileId: number): Promise<string> {
  // The file and the converter load side by side, and if either fails the read fails. The import
  // is dynamic, so this module doesn't pull the converter in before a document is read.
  const [{ content }, { convertWordFile }] = await Promise.all([
    fetchFile(fileId),
    import('./convertWordFile'),
  ])
  return convertWordFile(content)
}

/** A stored word-processing document as a page to read. */
export function WordFilePreview({ fileId }: { fileId: number }) {
  const t = useBundleTranslator('modules.files.preview.word')
  const { data, error, isLoading, isFetching, refetch } = useQuery({
    queryKey: ['word-file', fileId],
    queryFn: () => readWordFile(fileId),
    retry: false,
    networkMode: 'always',
  })
  if (isLoading) return <BlockLoader />
  // Tests for undefined and not for truth, as a document without content gives an empty string and
  // is still a page.
  if (data === undefined) {
    return isApiError(error) ? (
      <ErrorMessage error={error} onRetry={refetch} padding={3} />
    ) : (
      <Callout error title={t('file-not-found-or-invalid')} />
    )
  }
  return (
    <Frame>
      {isFetching && <ProgressBar positionAbsolute />}
      {/* biome-ignore lint/security/noDangerouslySetInnerHtml: the converter has sanitised it */}
      <Sheet dangerouslySetInnerHTML={{ __html: data }} />
    </Frame>
  )
}

/**
 * Gives the absolutely positioned bar its reference. The bar can't go inside the sheet, as React
 * allows no children beside raw HTML.
 */
const Frame = styled.div`
  position: relative;
`

/** Paper is white in the dark too. */
const Sheet = styled.div`
  width: 100%;
  aspect-ratio: 3 / 4;
  padding: ${space(5)};
  overflow: auto;
  background: white;
  box-shadow: ${shadow()};
  color: black;
  /* the page's own is in pixels, too little for headings of two lines */
  line-height: 1.3;
  overflow-wrap: break-word;

  a[href] {
    text-decoration: underline;
  }

  img {
    max-width: 100%;
  }

  table {
    border-collapse: collapse;
  }

  td,
  th {
    padding: ${space(1)};
    border: 1px solid silver;

    > p {
      margin: 0;
    }
  }
`
