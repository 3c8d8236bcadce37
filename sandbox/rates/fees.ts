/** In hundredths of a percent. */
export const clientFee = 795;
/** For agreements from before the fee rose. */
export const oldClientFee = 500;
export const workerFee = 1000;
export const whole = 10_000;

/** What a client pays for an agreed amount, and what its worker gets of it, in cents. */
export const withClientFee = (cents: number) => Math.round((cents * (whole + clientFee)) / whole);
export const withoutWorkerFee = (cents: number) => Math.round((cents * (whole - workerFee)) / whole);
