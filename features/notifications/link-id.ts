/** The id that an address names after `prefix`, when it can be one part of a path. */
export function linkId(link: string, prefix: string): string | null {
  const id = link.slice(prefix.length).trim();
  return id === '' || id === '.' || id === '..' ? null : id;
}
