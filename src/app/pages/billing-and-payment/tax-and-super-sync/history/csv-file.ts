export type CsvRow = Record<string, string | number | null | undefined>;

/** Hands the rows to the web view as a file. */
export function downloadCsvFile(rows: CsvRow[], fileName: string): void {
  if (!rows.length) return;
  const address = URL.createObjectURL(new Blob([csvText(rows)], { type: 'text/csv' }));
  const link = document.createElement('a');
  link.href = address;
  link.download = fileName;
  document.body.append(link);
  link.click();
  link.remove();
  // The web view reads the file after the press.
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}

/** The names of the first row's cells are the header. */
export function csvText(rows: CsvRow[]): string {
  const names = Object.keys(rows[0]!);
  return [names, ...rows.map(row => names.map(name => cell(row[name])))].map(cells => cells.join(',')).join('\n');
}

function cell(value: CsvRow[string]): string {
  const text = String(value ?? '');
  return typeof value === 'string' && /[,"\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}
