/** What a server answered where a file should be. Services that send files refuse in JSON, with a good HTTP status. */
export function refusalIn<Answer extends { status?: string }>(bytes: Uint8Array): Answer | undefined {
  if (bytes[0] !== '{'.charCodeAt(0)) return undefined;
  try {
    const { resp } = JSON.parse(new TextDecoder().decode(bytes)) as { resp?: Answer };
    return resp && resp.status !== 'S' ? resp : undefined;
  } catch {
    return undefined;
  }
}
