interface LoggedHours {
  /** Such as "2 hrs 30 mins". */
  deliveredHoursAndMinutes?: string | null;
  /** Such as "$40.50". */
  rate?: string | null;
}

const toCents = (value: number) => Math.round(value * 100) / 100;

/** What analytics is told of support hours. Of the rate only whole dollars count, and its own fee is always 5 %. */
export function hoursInNumbers({ deliveredHoursAndMinutes, rate }: LoggedHours) {
  const [hours, minutes] = deliveredHoursAndMinutes?.match(/\d+/g) ?? [];
  const [dollars] = rate?.match(/\d+/) ?? [];
  const value_hours = minutes === undefined ? undefined : toCents(Number(hours) + Number(minutes) / 60);
  const value_DC = value_hours === undefined || !dollars ? undefined : toCents(Number(dollars) * value_hours * 1.05);
  return { value_hours, value_DC };
}
