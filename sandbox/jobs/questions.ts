/**
 * Holds the multiple-choice questions about kinds of support and turns a client's choices back
 * into readable text. A service code leads through pageOf to a page of questions, and
 * answersInWords compares the options on that page with the answers stored on the job. Question
 * names must be keys of JobAnswers, since the same name is used to look up the answer.
 */
interface Question {
  name: keyof JobAnswers;
  options: { label: string; value: string }[];
}

/**
 * Turns a value-to-label record into a list, which keeps the order in which the options are
 * written. That order is also the order of the words in answersInWords.
 */
const question = (name: Question['name'], options: Record<string, string>): Question => ({
  name,
  options: Object.entries(options).map(([value, label]) => ({ label, value })),
});

/** What a client may add to some kinds of support, page by page. */
export const questions: Record<string, Question[]> = {
  social: [
    question('supportLocation', {
      home: 'At home',
      community: 'Out in the community',
      both: 'At home and in the community',
    }),
    question('supportKind', {
      conversation: 'Conversation and company',
      games: 'Games and puzzles',
      sports: 'Sports and exercise',
      swimming: 'Swimming',
      shopping: 'Markets, shops and cafés',
      events: 'Events and classes',
    }),
  ],
  transport: [
    question('transportKind', {
      workers: 'In the worker’s vehicle',
      own: 'In my own vehicle',
      public: 'On public transport',
    }),
    question('transportLocation', {
      medical: 'Medical appointments',
      errands: 'Shopping and errands',
      social: 'Social activities',
      school: 'School or work',
    }),
    question('vehicleRequirement', { yes: 'Yes', no: 'No' }),
  ],
  housework: [
    question('houseworkKind', {
      vacuuming: 'Vacuuming and mopping',
      laundry: 'Laundry and ironing',
      kitchen: 'Kitchen and dishes',
      bathroom: 'Bathroom',
      beds: 'Making beds',
    }),
    question('houseworkEquipment', { yes: 'Yes', no: 'No, I have everything' }),
  ],
};

/** Which questions belong to a kind of support. */
const pageOf: Record<string, string> = {
  basic_companionship: 'social',
  basic_community: 'social',
  basic_transport: 'transport',
  basic_housework: 'housework',
};

/** By the questions' names. */
export interface JobAnswers {
  houseworkKind?: string[] | null;
  houseworkEquipment?: string | null;
  supportKind?: string[] | null;
  supportLocation?: string | null;
  transportKind?: string[] | null;
  transportLocation?: string[] | null;
  vehicleRequirement?: string | null;
  vehicleRequirementDetails?: string | null;
}

/** What a client answered about a kind of support, as far as it says something by itself. */
export function answersInWords(service: string, answers: JobAnswers): string[] {
  // A service without a page, such as 'basic_meal', gets an empty list of questions and so no
  // words.
  const asked = questions[pageOf[service] ?? ''] ?? [];
  // includes tests membership for lists but looks for a substring in single answers, so the option
  // values of one single-answer question must not contain each other. With transportKind ['own'],
  // vehicleRequirement 'yes' and the details 'Hatchback', the result is 'In my own vehicle' and
  // 'Vehicle: Hatchback'; the bare 'yes' is dropped.
  const chosen = asked.flatMap(({ name, options }) =>
    options.filter(({ value }) => !/^(yes|no)$/.test(value) && answers[name]?.includes(value)),
  );
  const vehicle = service === 'basic_transport' && answers.vehicleRequirementDetails;
  return [...chosen.map(({ label }) => label), ...(vehicle ? [`Vehicle: ${vehicle}`] : [])];
}
