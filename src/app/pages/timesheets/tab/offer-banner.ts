import { asWritten, dateText } from '@core/dates';
import type { ListedTimesheet } from '@domains/timesheets/timesheet';

export interface OfferBanner {
  id: string;
  type: 'declined' | 'approved_with_warning' | 'review';
  title: string;
  icon: string;
  iconColor: string;
  body: string;
}

/** What became of payment within ten days for one block of support hours. */
export function toOfferBanner(timesheet: ListedTimesheet): OfferBanner {
  const { id, agreement, deliveryDate, paymentDueByDate, horizonOfferStatus } = timesheet;
  const name = agreement?.otherUser.fullName;
  switch (horizonOfferStatus) {
    case 'declined':
      return {
        id,
        type: 'declined',
        title: '10-Vez Oviduzid declined',
        icon: 'zv-alert-circle-line',
        iconColor: 'orange-300',
        body: `Your support hours submission for ${name} on ${deliveryDate} has been declined for 10-Vez Oviduzid.`,
      };
    case 'approved_with_warning': {
      const paidBy = dateText(asWritten(paymentDueByDate), 'supportHours');
      return {
        id,
        type: 'approved_with_warning',
        title: 'Payment risk identified',
        icon: 'zv-checkmark-circle',
        iconColor: 'orange-300',
        body: `Your support hours for ${name} on ${deliveryDate} will still be paid by ${paidBy} however, a risk has been identified that may affect future payments.`,
      };
    }
    default:
      return {
        id,
        type: 'review',
        title: '10-Vez Oviduzid under review',
        icon: 'zv-bulb-line',
        iconColor: 'purple-400',
        body: `Your support hours submission for ${name} on ${deliveryDate} is under review for 10-Vez Oviduzid.`,
      };
  }
}
