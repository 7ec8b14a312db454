import { readFile } from 'node:fs/promises'
import { createServer, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { extname, join, normalize } from 'node:path'
import { buildContentSecurityPolicy } from './contentSecurityPolicy'

const contentTypes: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.webmanifest': 'application/manifest+json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.ico': 'image/x-icon',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
}

interface ServeOptions {
  /** The platforms that the app may talk to. */
  apiUrls: string[]
  /** As some web servers do for every path. */
  answersMissingFilesWithPage?: boolean
}

/** The path on disk of what an address asks for; a malformed address asks for nothing. */
function readPath(address = '/'): string | undefined {
  try {
    return normalize(decodeURIComponent(new URL(address, 'http://app').pathname))
  } catch {
    return undefined
  }
}

/** Undefined when there is no such file, or none yet while a build is being written. */
const readContent = (file: string) => readFile(file).catch(() => undefined)

/** Serves a production build as a web server would: a path without a file opens the app. */
export async function serveApp(
  folder: string,
  port: number,
  { apiUrls, answersMissingFilesWithPage = false }: ServeOptions,
): Promise<{ server: Server; port: number }> {
  const policy = buildContentSecurityPolicy(apiUrls)

  async function answer(path: string, response: ServerResponse): Promise<void> {
    const isAsset = path.startsWith('/assets/')
    let file = join(folder, path)
    let content = await readContent(file)
    if (!content && (!isAsset || answersMissingFilesWithPage)) {
      file = join(folder, 'index.html')
      content = await readContent(file)
    }
    if (!content) {
      response.writeHead(404).end()
      return
    }
    response
      .writeHead(200, {
        'Content-Type': contentTypes[extname(file)] ?? 'application/octet-stream',
        'Content-Security-Policy': policy,
        'Cache-Control': isAsset ? 'public, max-age=31536000, immutable' : 'no-cache',
      })
      .end(content)
  }

  const server = createServer(({ url }, response) => {
    const path = readPath(url)
    if (path) void answer(path, response)
    else response.writeHead(400).end()
  })
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, '127.0.0.1', resolve)
  })
  return { server, port: (server.address() as AddressInfo).port }
}
