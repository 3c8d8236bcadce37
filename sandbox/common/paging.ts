import { Refusal } from '../domain.ts';

const cursorOf = ({ id }: { id: string }) => Buffer.from(`row ${id}`).toString('base64url');

/** One page of a list, after the row to which the cursor belongs. Without a size it is the whole rest. */
export function pageOf<Row extends { id: string }>(rows: Row[], { first, after }: { first?: number; after?: string }) {
  const start = after ? rows.findIndex(row => cursorOf(row) === after) + 1 : 0;
  if (after && !start) throw new Refusal('The list has changed, please load it again');
  const nodes = rows.slice(start, first ? start + first : undefined);
  return {
    nodes,
    totalCount: rows.length,
    pageInfo: {
      startCursor: nodes.length ? cursorOf(nodes[0]!) : null,
      endCursor: nodes.length ? cursorOf(nodes.at(-1)!) : null,
      hasPreviousPage: start > 0,
      hasNextPage: start + nodes.length < rows.length,
    },
  };
}
