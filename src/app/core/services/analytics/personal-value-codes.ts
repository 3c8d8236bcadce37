/**
 * What a person's funding and support are called outside the phone. The analytics side reads these letters: they never
 * change, and a letter is never given to another value.
 */
export const fundingTypeCodes: ReadonlyMap<unknown, string> = new Map([
  ['Self Managed NDIS Funding', 'A'],
  ['ndis_self_managed', 'A'],
  ['Plan Managed NDIS Funding', 'B'],
  ['ndis_plan_managed', 'B'],
  ['NDIA Managed NDIS Funding', 'C'],
  ['ndis_agency_managed', 'C'],
  ['Home Care Package', 'D'],
  ['home_care_package', 'D'],
  ['Privately Paying', 'E'],
  ['privately_paying', 'E'],
  ['Waiting For Funding', 'F'],
  ['Other', 'G'],
  ['other', 'G'],
]);

export const supportTypeCodes: ReadonlyMap<unknown, string> = new Map([
  ['Disability Support', 'A'],
  ['Aged Care', 'B'],
  ['Mental Health', 'C'],
  ['Post-Surgery', 'D'],
  ['Other', 'E'],
]);

export const supportServiceCodes: ReadonlyMap<unknown, string> = new Map([
  ['Social', 'A'],
  ['Personal', 'B'],
  ['Nurse', 'C'],
  ['Allied', 'D'],
]);
