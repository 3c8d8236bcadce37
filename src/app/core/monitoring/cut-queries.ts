/** In running text a question mark ends a word; in an address the query follows it. */
const query = /\?[^\s"'<>]+/g;

/**
 * Takes the query out of every address in an event, wherever it stands: queries carry tokens and codes. The event is
 * changed in place, as the monitoring clients expect it.
 */
export function cutQueries(event: object): void {
  const fields = event as Record<string, unknown>;
  for (const [key, value] of Object.entries(fields)) {
    if (typeof value === 'string') fields[key] = value.replace(query, '');
    else if (value && typeof value === 'object') cutQueries(value);
  }
}
