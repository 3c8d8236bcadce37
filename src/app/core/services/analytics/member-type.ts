/** What the analytics side calls a kind of account. */
export function memberTypeOf(accountType: string): string {
  const type = accountType.toLowerCase();
  if (type === 'carer') return 'worker';
  return type === 'consumer' ? 'client' : type;
}
