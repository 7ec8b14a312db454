/** In pixels, of each side. */
const mostPixels = 1200

/** A photo as a JPEG that is small enough to send. */
export async function compressPhoto(photo: HTMLCanvasElement): Promise<Blob> {
  const scale = Math.min(1, mostPixels / Math.max(photo.width, photo.height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(photo.width * scale)
  canvas.height = Math.round(photo.height * scale)
  const context = canvas.getContext('2d')!
  // a JPEG turns what is see-through black
  context.fillStyle = 'white'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(photo, 0, 0, canvas.width, canvas.height)
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.8))
  if (!blob) throw new Error('The photo could not be compressed')
  return blob
}
