export type CsvRow = Record<string, string | number | null | undefined>;

/** The names of the first row's cells are the header. */
export function csvText(rows: CsvRow[]): string {
  const names = Object.keys(rows[0]!);
  return [names, ...rows.map(row => names.map(name => cell(row[name])))].map(cells => cells.join(',')).join('\n');
}

function cell(value: CsvRow[string]): string {
  const text = String(value ?? '');
  return typeof value === 'string' && /[,"\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}
