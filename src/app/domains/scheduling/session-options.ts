export interface SessionSummaryOptions {
  /** Whole sentences, and one for an accepted session too. */
  showExtendedInfo: boolean;
  /** The word that opens the date. */
  startSummaryWith: string;
  includeRecurrenceSummary: boolean;
}

export const DEFAULT_SESSION_SUMMARY_OPTIONS: SessionSummaryOptions = {
  showExtendedInfo: false,
  startSummaryWith: 'On ',
  includeRecurrenceSummary: true,
};
