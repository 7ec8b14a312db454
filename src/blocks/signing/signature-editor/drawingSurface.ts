import { type Bounds, findInkBounds } from './inkBounds'

interface Point {
  x: number
  y: number
}

export interface Drawing {
  /** PNG data URLs: of the whole surface, and of no more than what was drawn. */
  image: string
  trimmedImage: string
}

interface DrawingSurface {
  clear: () => void
  /** Draws an earlier image, scaled to the surface. */
  load: (image: string) => void
  /** Ends the listening. */
  close: () => void
}

/** Pixels of the drawing for each of the screen: it has to stay sharp on paper. */
const sharpness = 2
const penWidth = 2.5 * sharpness

/** In milliseconds: the second half of the double click that opened the surface would leave a dot, which counts as ink. */
const openingTime = 300

const middleOf = (one: Point, other: Point): Point => ({ x: (one.x + other.x) / 2, y: (one.y + other.y) / 2 })

/** Lets a finger, pen or mouse draw on a canvas; tells of the drawing after each stroke. */
export function openDrawingSurface(
  canvas: HTMLCanvasElement,
  onStrokeEnd: (drawing: Drawing) => void,
): DrawingSurface {
  const context = canvas.getContext('2d', { willReadFrequently: true })
  if (!context) throw new Error('This browser cannot draw')

  const openedAt = performance.now()
  let isChanged = false
  let last: Point | undefined
  let lastMiddle: Point | undefined
  /** What shows, as long as nobody draws on: a phone that is turned to and fro would shrink it each time. */
  let shown: HTMLImageElement | HTMLCanvasElement | undefined

  /** As large as it fits, in its own proportions. */
  const drawPicture = (picture: HTMLImageElement | HTMLCanvasElement): void => {
    shown = picture
    const scale = Math.min(canvas.width / picture.width, canvas.height / picture.height)
    const [width, height] = [picture.width * scale, picture.height * scale]
    context.drawImage(picture, (canvas.width - width) / 2, (canvas.height - height) / 2, width, height)
  }

  /** Gives the surface the proportions in which it shows: a phone that was turned would stretch the ink. */
  const fitSurface = (): void => {
    const [width, height] = [canvas.offsetWidth * sharpness, canvas.offsetHeight * sharpness]
    const isFitting = canvas.width === width && canvas.height === height
    // a stroke ends at the size at which it began; a hidden surface has none
    if (isFitting || last || !width || !height) return
    const drawn = shown ?? cutOut(canvas, { x: 0, y: 0, width: canvas.width, height: canvas.height })
    Object.assign(canvas, { width, height })
    // another size makes a canvas forget its pen
    Object.assign(context, { lineCap: 'round', lineJoin: 'round', lineWidth: penWidth })
    drawPicture(drawn)
  }

  function readPoint({ clientX, clientY }: PointerEvent): Point {
    const box = canvas.getBoundingClientRect()
    return {
      x: ((clientX - box.left) / box.width) * canvas.width,
      y: ((clientY - box.top) / box.height) * canvas.height,
    }
  }

  function drawCurve(from: Point, bend: Point, to: Point): void {
    context?.beginPath()
    context?.moveTo(from.x, from.y)
    context?.quadraticCurveTo(bend.x, bend.y, to.x, to.y)
    context?.stroke()
  }

  function startStroke(event: PointerEvent): void {
    const isOpening = event.timeStamp - openedAt < openingTime
    if (!event.isPrimary || event.button !== 0 || isOpening) return
    canvas.setPointerCapture(event.pointerId)
    last = readPoint(event)
    lastMiddle = last
    isChanged = true
    shown = undefined
    // a tap leaves a dot
    drawCurve(last, last, last)
  }

  function continueStroke(event: PointerEvent): void {
    if (!event.isPrimary) return
    const moves = event.getCoalescedEvents?.() ?? []
    for (const move of moves.length ? moves : [event]) {
      if (!last || !lastMiddle) return
      const point = readPoint(move)
      const middle = middleOf(last, point)
      drawCurve(lastMiddle, last, middle)
      last = point
      lastMiddle = middle
    }
  }

  function endStroke(event: PointerEvent): void {
    if (!event.isPrimary || !last || !lastMiddle) return
    drawCurve(lastMiddle, last, last)
    last = undefined
    const trimmedImage = trim(canvas, context)
    if (trimmedImage) onStrokeEnd({ image: canvas.toDataURL(), trimmedImage })
    fitSurface()
  }

  fitSurface()
  const resizing = new ResizeObserver(fitSurface)
  resizing.observe(canvas)

  const listening = new AbortController()
  const { signal } = listening
  canvas.addEventListener('pointerdown', startStroke, { signal })
  canvas.addEventListener('pointermove', continueStroke, { signal })
  canvas.addEventListener('pointerup', endStroke, { signal })
  canvas.addEventListener('pointercancel', endStroke, { signal })

  return {
    clear() {
      isChanged = true
      shown = undefined
      context.clearRect(0, 0, canvas.width, canvas.height)
    },
    load(image) {
      const picture = new Image()
      picture.onload = () => {
        // someone who has begun already doesn't want it any more
        if (!isChanged) drawPicture(picture)
      }
      picture.src = image
    },
    close() {
      listening.abort()
      resizing.disconnect()
    },
  }
}

function trim(canvas: HTMLCanvasElement, context: CanvasRenderingContext2D | null): string | undefined {
  const bounds = context && findInkBounds(context.getImageData(0, 0, canvas.width, canvas.height))
  return bounds ? cutOut(canvas, bounds).toDataURL() : undefined
}

function cutOut(canvas: HTMLCanvasElement, { x, y, width, height }: Bounds): HTMLCanvasElement {
  const part = document.createElement('canvas')
  Object.assign(part, { width, height })
  part.getContext('2d')?.drawImage(canvas, -x, -y)
  return part
}
