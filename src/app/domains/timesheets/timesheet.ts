import type { EventDeliveriesQuery, TimesheetDraftFragment, TimesheetFragment } from './timesheets.generated';
import type { TravelCostFragment } from './with-travel-cost.generated';

/** A block of support hours, in full. The amounts of travel with its fee are there only when asked for. */
export type Timesheet = TimesheetFragment & Partial<TravelCostFragment>;

/** What the back end makes of entries that are not saved yet. */
export type TimesheetDraft = TimesheetDraftFragment & Partial<TravelCostFragment>;

/** What a form works on: a record or a draft. */
export type WorkingTimesheet = Pick<Timesheet, keyof Timesheet & keyof Omit<TimesheetDraft, 'shiftNote'>> &
  Partial<Omit<Timesheet, 'shiftNote'>> & { shiftNote: Partial<NonNullable<Timesheet['shiftNote']>> | null };

export type ListedTimesheet = NonNullable<EventDeliveriesQuery['eventDeliveries']>['nodes'][number];

/** A row shows what it is given: a planned session and a support note know less of their hours than a list. */
export type SummarisedTimesheet = Pick<ListedTimesheet, 'id'> & Partial<ListedTimesheet>;

/** What sharing reads of a note. */
export interface SharedNote {
  id: string;
  state: string | null;
  shiftNote: { canShareShiftNote: boolean | null } | null;
}

/** Rich text for the worker's list, by the state of the hours or the reason for it. */
export interface TimesheetInfoBanner {
  attributes: { state: string; title: string; details: string };
}

export interface InvoiceStatement {
  id: string;
  attributes: {
    carer_invoice_reference: string;
    /** A path of the web app. */
    invoice: string;
    total_invoice_amount: number;
    vezoro_fee_percentage: string;
    total_vezoro_fee: number;
    total_net_amount: number;
  };
}

export type ExpressPayStatus = 'declined' | 'available' | 'requested' | 'paid';
