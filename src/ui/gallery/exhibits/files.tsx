/*
 * Shows file tiles in fixed states and the inputs that hold files by number. Tiles adds a key and
 * a delete handler to each description and keeps no state. Inputs keeps three values apart: two
 * lists of numbers and, for the single file, a number or null.
 */
import { useState } from 'react'
import { setTenantUrlPrefix } from '@/core/api/url'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { FileInput } from '../../files/FileInput'
import { FileTile, type FileTileProps } from '../../files/FileTile'
import { SingleFileInput } from '../../files/SingleFileInput'
import { FieldLayout } from '../../forms/FieldLayout'
import type { Exhibit } from '../exhibit'

// Runs on import, before an exhibit from here can render. The number is the id of the tenant in
// Surroundings.
setTenantUrlPrefix(1)

/**
 * `fileKey` and `onDelete` are left out of the type because Tiles fills them in. An entry may lack
 * a name, as the fetching one does; its React key is then its index, 1.
 */
const tiles: Omit<FileTileProps, 'fileKey' | 'onDelete'>[] = [
  { fileName: 'Diploma verpleegkunde.pdf', fileSize: 1_320_000, isUploading: true },
  { isFetching: true },
  {
    fileName: 'Een heel lange naam voor een certificaat.docx',
    fileSize: 48_200,
    icon: 'file-word',
    onDownload: () => {},
  },
  { fileName: 'Paspoort.png', fileSize: 820, error: 'De server is niet bereikbaar', onRetry: () => {} },
  { fileName: 'Foto.png', fileSize: 820_000, previewUrl: '/favicon.svg', onDownload: () => {} },
]

const Tiles = () => (
  <Flex gap={3} wrap>
    {tiles.map((tile, index) => (
      <FileTile key={tile.fileName ?? index} {...tile} fileKey={`${index}`} onDelete={() => {}} />
    ))}
  </Flex>
)

function Inputs() {
  const [documents, setDocuments] = useState<readonly number[]>([])
  // Starts with two stored files against a maximum of three, so there is room for one more. The
  // list above it starts empty with room for five.
  const [stored, setStored] = useState<readonly number[]>([1, 2])
  const [photo, setPhoto] = useState<number | null>(null)
  return (
    <Grid gap={3}>
      <FieldLayout label="Diploma’s" info="Hoogstens vijf, als pdf of foto">
        <FileInput
          value={documents}
          onChange={setDocuments}
          maxNumberOfFiles={5}
          maxFileSize={2}
          allowedFileTypes={['PDF', 'Image']}
        />
      </FieldLayout>
      <FieldLayout label="Met bestanden">
        <FileInput value={stored} onChange={setStored} maxNumberOfFiles={3} />
      </FieldLayout>
      <FieldLayout label="Logo">
        <SingleFileInput value={photo} onChange={setPhoto} allowedFileTypes={['Image']} />
      </FieldLayout>
    </Grid>
  )
}

export const exhibits: Exhibit[] = [
  { name: 'FileTile', Component: Tiles },
  { name: 'FileInput', Component: Inputs },
]
