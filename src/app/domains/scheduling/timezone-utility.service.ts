import { Service } from '@angular/core';
import { isTimezoneValid, timezoneInZeroFormat, timezoneUTCOffset } from '@core/dates';
import { TIMEZONE_LIST } from './time-zones';

export interface TimezoneOption {
  label: string;
  /** Such as "UTC +9:30". */
  shortLabel: string;
  /** The zone's name, such as "Australia/Adelaide". */
  value: string;
  zeroFormatOffset: string;
  /** In minutes. */
  utcOffset: number;
}

@Service()
export class TimezoneUtilityService {
  private defaultOptions: TimezoneOption[] = [];

  /** The zones to choose from, with the offsets that they had when they were first asked for. */
  generateTimezoneInfoOptions(): TimezoneOption[] {
    if (!this.defaultOptions.length) {
      this.defaultOptions = TIMEZONE_LIST.filter(({ timezone }) => isTimezoneValid(timezone)).map(
        ({ label, timezone }) => {
          const zeroFormatOffset = timezoneInZeroFormat(timezone)!;
          const shortLabel = `UTC ${zeroFormatOffset}`;
          const utcOffset = timezoneUTCOffset(timezone);
          return { label: `${label} (${shortLabel})`, shortLabel, value: timezone, zeroFormatOffset, utcOffset };
        },
      );
    }
    return structuredClone(this.defaultOptions);
  }
}
