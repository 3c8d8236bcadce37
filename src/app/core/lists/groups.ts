export function inGroups<Row>(rows: Row[], size: number): Row[][] {
  const count = Math.ceil(rows.length / size);
  return Array.from({ length: count }, (_, index) => rows.slice(size * index, size * (index + 1)));
}
