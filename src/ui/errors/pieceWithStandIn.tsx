import { type ComponentType, lazy, useEffect, useState } from 'react'

interface DoublePiece<Props> {
  importPiece: () => Promise<{ default: ComponentType<Props> }>
  /** Does without the code that didn't come. */
  StandIn: ComponentType<Props>
}

/**
 * A piece with code that is fetched when first shown, for which something plainer will do. React remembers what the
 * first try gave: after one that failed, each place where the piece shows asks again.
 */
export const createPieceWithStandIn = <Props extends object>(piece: DoublePiece<Props>) =>
  lazy<ComponentType<Props>>(() =>
    piece.importPiece().catch((error) => {
      console.warn(error)
      return { default: (props: Props) => <LatePiece piece={piece} pieceProps={props} /> }
    }),
  )

function LatePiece<Props extends object>({
  piece: { importPiece, StandIn },
  pieceProps,
}: {
  piece: DoublePiece<Props>
  pieceProps: Props
}) {
  const [Piece, setPiece] = useState(() => StandIn)
  useEffect(() => {
    importPiece()
      .then((late) => setPiece(() => late.default))
      .catch(() => {})
  }, [importPiece])
  return <Piece {...pieceProps} />
}
