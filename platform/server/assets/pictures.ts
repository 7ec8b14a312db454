/*
 * Serves favicons, a web app manifest and avatars, drawing letters on a coloured square where
 * there is no picture to send. Favicons and the manifest belong to the agency whose tenant id is
 * in the address. Avatars carry no tenant, so the agencies are searched in turn for a user with
 * that avatar URI.
 */
import type { Agency } from '../../agency'
import { type Answer, json } from '../http/answers'
import { notFound } from '../http/refusal'
import { type Route, rootRoute } from '../http/routing'

/** A colour that always belongs to the same text. */
function colorOf(text: string): string {
  // The remainder at each step keeps the hue from 0 to 359. For "A", with code 65, it is (7 * 31 +
  // 65) % 360 = 282.
  const hue = [...text].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 360, 7)
  return `hsl(${hue} 45% 40%)`
}

/** A square with one or two letters. It is served under any image's name: browsers go by the type. */
function drawLetters(letters: string, seed: string, size: number): Answer {
  // The text goes into the SVG unescaped, so dropping all but letters and digits keeps characters
  // such as < and & from breaking the markup.
  const text = letters.replace(/[^\p{L}\p{N}]/gu, '')
  return {
    type: 'image/svg+xml',
    bytes: `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 100 100">
<rect width="100" height="100" fill="${colorOf(seed)}"/>
<text x="50" y="52" fill="#fff" font-family="sans-serif" font-size="${text.length > 1 ? 42 : 60}" text-anchor="middle" dominant-baseline="central">${text}</text></svg>`,
  }
}

function drawAvatar(agencies: readonly Agency[], avatarUri: string, size: number): Answer {
  for (const { contents, database } of agencies) {
    const user = database.all('users').find(({ avatar_uri }) => avatar_uri === avatarUri)
    if (!user) continue
    const file = database.find('files', user.avatar_file_id)
    const bytes = file && contents.get(file.id)
    if (bytes) return { bytes, type: file.mime_type }
    // Reached when the user has no stored picture. The colour comes from the URI, not the
    // initials, so two users with the same initials can still look different.
    return drawLetters(user.first_name.slice(0, 1) + user.last_name.slice(0, 1), avatarUri, size)
  }
  throw notFound()
}

const icons = [180, 32, 16]

/**
 * An avatar's size is the last part of its address: "a/b/64x64.png" looks up the URI "a/b.png" and
 * draws at 64. The height is matched but not used, as the drawing is square.
 */
export const pictureRoutes: Route[] = [
  rootRoute('GET /favicon/:tenant/:file', ({ parameters, platform }) => {
    const agency = platform.agencies.find(({ tenant }) => String(tenant.id) === parameters.tenant)
    if (!agency) throw notFound()
    const { name } = agency.tenant
    // The back-reference demands equal sides: "icon-32x32.png" gives 32, but "icon-32x16.png"
    // gives NaN, which isn't among the icons and so falls through to the manifest check.
    const size = Number(/-(\d+)x\1\.png$/.exec(parameters.file ?? '')?.[1])
    if (icons.includes(size)) return drawLetters(name.slice(0, 1), name, size)
    if (parameters.file !== 'manifest.json') throw notFound()
    return json({
      name,
      short_name: name,
      start_url: '/',
      display: 'standalone',
      icons: [{ src: 'apple-touch-icon-180x180.png', sizes: '180x180', type: 'image/svg+xml' }],
    })
  }),
  rootRoute('GET /:path+/:size(\\d+)x:height(\\d+).:extension([A-Za-z]+)', ({ parameters, platform }) =>
    drawAvatar(platform.agencies, `${parameters.path}.${parameters.extension}`, Number(parameters.size)),
  ),
]
