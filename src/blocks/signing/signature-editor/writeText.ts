const fontSize = 120
const fonts = '"Segoe Script", "Brush Script MT", "Lucida Handwriting", cursive'
const height = 1.25 * fontSize
const sidePadding = 0.25 * fontSize

/** A text as if written by hand: a PNG data URL. */
export function writeText(text: string): string {
  const canvas = document.createElement('canvas')
  const context = canvas.getContext('2d')
  if (!context) throw new Error('This browser cannot draw')
  const font = `${fontSize}px ${fonts}`
  context.font = font
  canvas.width = Math.ceil(context.measureText(text).width + 2 * sidePadding)
  canvas.height = height
  // another size makes a canvas forget its font
  Object.assign(context, { font, textBaseline: 'middle' })
  context.fillText(text, sidePadding, height / 2)
  return canvas.toDataURL()
}
