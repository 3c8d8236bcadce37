/*
 * Defines what a search for workers can be narrowed by, in two forms. filterGroups says for each
 * group which list of the search carries its ticks, how common its options are and whether all
 * ticks must match. filterCatalogue is built from it for display, with preferences and the type of
 * worker added. Everything is worked out once, as the module loads, so helpers held in a const
 * have to stand above their first use.
 */
import { services, slug } from './services.ts';

/** The filters of one heading. Ticks of several groups can end up in one list of the search. */
export interface FilterGroup {
  /**
   * Groups with the same category are gathered under one heading of the catalogue.
   */
  category: string;
  code: string;
  name: string;
  /** The list of a search that carries its ticks. */
  field: string;
  /** Which share of the workers has each of its options; of services the kind of work decides. */
  share?: number;
  /** Whoever is found has all that was ticked, not any of it. */
  isStrict: boolean;
  /**
   * The name is what people read; sortValue is the value that stands for the option.
   */
  options: { name: string; sortValue: string }[];
}

const option = (name: string) => ({ name, sortValue: slug(name) });

/** Category, code, name, list, share of the workers, options. */
const table = `
  Availability; available_days; Availability; availableDays; 0.65; Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday
  Experience; experience_general; General; careKnowledge; 0.3; Behaviour support, Communication aids, Culturally safe support, Mealtime support, Respite
  Experience; experience_disability; Disability; careKnowledge; 0.3; Autism, Cerebral palsy, Down syndrome, Intellectual disability, Physical disability, Spinal cord injury
  Experience; experience_mental; Mental health; careKnowledge; 0.2; Anxiety, Bipolar disorder, Depression, Post-traumatic stress, Schizophrenia
  Experience; experience_aged; Aged care; careKnowledge; 0.3; Dementia, Falls prevention, Palliative care, Parkinson’s disease
  Experience; experience_chronic; Chronic medical conditions; careKnowledge; 0.2; Diabetes, Epilepsy, Heart disease, Multiple sclerosis, Stroke
  About the worker; qualifications; Qualifications; qualifications; 0.35; Cert. III Individual Support, Cert. IV Disability, Cert. IV Ageing Support, First aid, CPR, Manual handling
  About the worker; properties; Good to know; properties; 0.4; Non-smoker, Pet friendly, LGBTIQA+ friendly, Own car, First hour free
  About the worker; languages; Languages; languages; 0.08; Arabic, Auslan, Cantonese, Greek, Hindi, Italian, Mandarin, Spanish, Tagalog, Vietnamese
  About the worker; cultural_backgrounds; Cultural background; culturalBackgrounds; 0.12; Chinese, Filipino, Indian, Aboriginal, Australian, Egyptian, Lebanese, Croatian, Greek, English, Irish, Italian
  About the worker; religions; Religion; religions; 0.15; Buddhist, Christian, Hindu, Jewish, Muslim
  About the worker; interests; Interests; interests; 0.3; Cooking, Gardening, Movies, Music, Pets, Reading, Sports, Travel
  About the worker; personality; Personality; personality; 0.3; Calm, Cheerful, Outgoing, Patient
`;
/**
 * These are names of lists, not of groups, so 'careKnowledge' makes all five experience groups
 * strict at once.
 */
const strictFields = ['services', 'careKnowledge', 'qualifications', 'properties'];

const fromTable = table
  .trim()
  .split('\n')
  .map((line): FilterGroup => {
    // Columns are split at '; ' and options at ', ', so neither may occur inside a name. All six
    // columns have to be there: the cast checks nothing, and a line without options would throw at
    // options.split.
    const [category, code, name, field, share, options] = line.trim().split('; ') as [
      string,
      string,
      string,
      string,
      string,
      string,
    ];
    const isStrict = strictFields.includes(field);
    return { category, code, name, field, share: Number(share), isStrict, options: options.split(', ').map(option) };
  });

/**
 * A service with several kinds appears in each matching group. No share is set, as the kind of
 * work decides who offers it.
 */
const serviceGroup = (code: string, name: string, kind: 'Social' | 'Personal' | 'Allied'): FilterGroup => ({
  category: 'Services',
  code,
  name,
  field: 'services',
  isStrict: true,
  options: services.filter(({ kinds }) => kinds.includes(kind)),
});

/** All groups with tick boxes whose ticks a worker can match by what they said about themselves. */
export const filterGroups: FilterGroup[] = [
  serviceGroup('services_personal_care', 'Personal care', 'Personal'),
  serviceGroup('services_social_and_domestic', 'Social and domestic', 'Social'),
  serviceGroup('services_allied_health', 'Allied health', 'Allied'),
  ...fromTable,
];

/**
 * Its values are the kinds of work a worker has in myType. It stays out of filterGroups and joins
 * the catalogue only, at the end of Services.
 */
const myType = {
  code: 'my_type',
  name: 'Type of worker',
  filters: [
    { name: 'Social support and domestic assistance', sortValue: 'Social' },
    { name: 'Personal care', sortValue: 'Personal' },
    { name: 'Nursing', sortValue: 'Nurse' },
    { name: 'Allied health', sortValue: 'Allied' },
  ],
};
/**
 * Serves as the code of a group and as the value of its single option.
 */
const childrenCheck = 'review_children_check_verified';

/**
 * Turns a short group into the full shape the app shows. Ids and order come from the position, so
 * Monday is 'available_days_1', and inserting an option before others shifts their ids. The first
 * four options show by default, and only gender becomes a dropdown.
 */
const complete = ({
  code,
  name,
  filters,
}: {
  code: string;
  name: string;
  filters: { name: string; sortValue: string }[];
}) => ({
  code,
  name,
  description: null,
  advanced: true,
  showAsDropdown: code === 'gender',
  filters: filters.map((filter, index) => {
    // Looks among the services only for groups whose code starts with 'services', so an option
    // elsewhere with the same value does not pick up a service's details. Without a match the
    // option is unimportant and has no dialog.
    const service = services.find(({ sortValue }) => code.startsWith('services') && sortValue === filter.sortValue);
    return {
      id: `${code}_${index + 1}`,
      name: filter.name,
      sortValue: filter.sortValue,
      order: index + 1,
      showByDefault: index < 4,
      important: !!service?.isImportant,
      dialog: service?.details ? [`<p>${service.details}</p>`] : [],
    };
  }),
});

const preferences = [
  { code: 'gender', name: 'Gender', filters: ['Male', 'Female', 'No preference'].map(option) },
  {
    code: childrenCheck,
    name: 'Checks',
    filters: [{ name: 'Has a Working With Children Check', sortValue: childrenCheck }],
  },
];
/**
 * A heading has the same shape as a group but no filters of its own; its groups go into
 * subcategories.
 */
const category = (name: string, groups: Parameters<typeof complete>[0][]) => ({
  name,
  code: slug(name),
  description: null,
  advanced: true,
  showAsDropdown: false,
  filters: [],
  subcategories: groups.map(complete),
});

/** What a client can narrow a search by, as the app shows it. */
export const filterCatalogue = [
  category('Preferences', preferences),
  ...[...new Set(filterGroups.map(group => group.category))].map(name => {
    // The Set keeps the order of first appearance, so headings follow filterGroups: Services,
    // Availability, Experience, About the worker.
    const groups = filterGroups.filter(group => group.category === name);
    // Renames options to filters and leaves out field, share and isStrict, which matter to the
    // search but not to the display.
    const own = groups.map(({ code, name, options }) => ({ code, name, filters: options }));
    return category(name, name === 'Services' ? [...own, myType] : own);
  }),
];
