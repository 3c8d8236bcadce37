/** A kind of support that workers give. Its texts are rich text. */
export interface ServiceDefinition {
  id: string;
  name: string;
  /** Needs particular care or qualifications. */
  isImportant: boolean;
  information: ServiceInformation;
  dialog?: string[];
  /** Written by the list that shows it. */
  selected?: boolean;
}

export interface ServiceInformation {
  definition: string;
  additionalText?: string;
}

const service = (id: string, name: string, isImportant: boolean, definition: string, additionalText?: string) => ({
  id,
  name,
  isImportant,
  information: { definition, additionalText },
});

/** New records each time: what one list ticks stays out of the others. */
export function getRegularServiceDefinitions(): ServiceDefinition[] {
  return [
    service(
      'basic_companionship',
      'Companionship and social support',
      false,
      '<p>Company and social support for a person, at home or out in the community.</p>',
    ),
    service(
      'basic_community',
      'Community participation, sports and activities',
      false,
      `<p>Going along with a person to the activities they choose, social ones or in the community.</p>
      <p>Helping them to take part in community sports, fitness and daily exercise.</p>`,
    ),
    service(
      'basic_transport',
      'Provide transport',
      true,
      '<p>Driving a person where they need to go, in the worker’s car or in their own.</p>',
      `<p>The driver must hold a valid Australian driver’s licence. The vehicle must be registered, and comprehensively
      insured for the driver.</p>`,
    ),
    service(
      'basic_meal',
      'Meal delivery, preparation and shopping',
      false,
      '<p>Help with preparing meals.</p>',
      `<p>This does NOT include preparing meals for people who have swallowing or chewing requirements, or a complex
      diet.</p>`,
    ),
    service(
      'basic_housework',
      'Light housework',
      false,
      `<p>Light housework: vacuuming, dusting, doing the laundry, cleaning bathrooms and toilets, and washing
      floors.</p>`,
    ),
    service(
      'basic_showering',
      'Showering, toileting and dressing',
      true,
      `<p><strong>Showering, dressing and grooming</strong></p>
      <p>Helping a person to shower or bathe, to get dressed and to groom.</p>
      <p><strong>Toileting</strong></p>
      <p>Helping a person to use the toilet or incontinence aids.</p>`,
    ),
    service(
      'basic_manual_handling',
      'Manual transfer and mobility',
      true,
      `<p><strong>Manual transfer and mobility</strong></p>
      <p>Physically helping a person to stand, to sit or to change position, and lifting them safely.</p>
      <p><strong>Hoist and transfer</strong></p>
      <p>Using lifting equipment to move a person.</p>
      <p>Workers who give this support must have done the appropriate training.</p>`,
    ),
    service(
      'basic_assist_med',
      'Assist with medication',
      true,
      `<p>Helping a person to take their own medication. This is limited to:</p>
      <ul>
        <li>Making sure that it is the right person, and that the name on the blister pack matches. All tablets must be
        in blister packs.</li>
        <li>Prompting the person, by handing them the pack so that they can pop the tablets out.</li>
        <li>Popping the tablets into a container and handing it to the person.</li>
        <li>For liquids, the person must be able to pour the dose, or to identify the correct dose in a medicine
        glass.</li>
        <li>No injections.</li>
      </ul>
      <p>A person who needs more help with their medication must engage someone who is qualified to offer medication
      management.</p>`,
    ),
    service(
      'basic_nurse',
      'Nursing services',
      true,
      '<p>Services provided by an enrolled or registered nurse.</p>',
      `<p>This includes:</p>
      <ul>
        <li>Wound care</li>
        <li>Palliative nursing care</li>
        <li>Catheter care</li>
        <li>Medication management</li>
        <li>Continence assessment and management</li>
        <li>Case assessment and management</li>
        <li>Vital signs monitoring</li>
        <li>Respiratory care</li>
        <li>Pre- and post-acute hospital care</li>
      </ul>`,
    ),
    service(
      'basic_allied',
      'Allied health services',
      true,
      '<p>Services provided by an allied health professional.</p>',
      `<p>This includes:</p>
      <ul>
        <li>Occupational therapy</li>
        <li>Psychological services</li>
        <li>Physiotherapy</li>
        <li>Speech therapy and pathology</li>
      </ul>`,
    ),
  ];
}

const lastMinuteIds = ['basic_transport', 'basic_assist_med', 'basic_manual_handling', 'basic_showering'];

/** The services that can be booked at the last minute. */
export function getFlexServiceDefinitions(): ServiceDefinition[] {
  const services = getRegularServiceDefinitions();
  return lastMinuteIds.map(id => services.find(service => service.id === id)!);
}
