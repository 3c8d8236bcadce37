/** In hundredths of a percent. */
export const clientFee = 795;
/** For agreements from before the fee rose. */
export const oldClientFee = 500;
export const workerFee = 1000;
export const whole = 10_000;

/** Agreements from before the fee rose keep the old one. */
export const feeOf = ({ grandfatheredAt }: { grandfatheredAt?: string | null }) =>
  grandfatheredAt ? oldClientFee : clientFee;

/** What a client pays for an agreed amount, and what its worker gets of it, in cents. */
export const withClientFee = (cents: number, fee = clientFee) => Math.round((cents * (whole + fee)) / whole);
export const withoutWorkerFee = (cents: number) => Math.round((cents * (whole - workerFee)) / whole);

export const asDollars = (cents: number) => `$${(cents / 100).toFixed(2)}`;
