/*
 * Looks up a message template by the name in the path and returns it as a document, so another
 * template needs only another entry here.
 */
import { asDocument } from '../common/documents.ts';
import type { Domain } from '../domain.ts';

const templates: Record<string, object> = {
  COVID_19_PROTOCOL_TEMPLATE: {
    template: 'Before we meet: have you had a fever, a cough or a sore throat in the last days?',
    link_text: 'Read about staying safe',
    link_url: 'https://www.zelvo.example/staying-safe',
  },
};

export const domain: Domain = {
  routes: { 'GET /message_templates/by_name/:name': ({ params }) => asDocument(templates[params['name']!]) },
};
