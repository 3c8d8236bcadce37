/** The record that a JSON text holds; an empty one when it holds none. */
export function jsonRecord(text?: string | null): Record<string, unknown> {
  try {
    return JSON.parse(text ?? '') || {};
  } catch {
    return {};
  }
}
