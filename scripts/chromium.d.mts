/**
 * Resolves to the path of a Chromium, installed first if none is found.
 */
export function provideChromium(): Promise<string>
