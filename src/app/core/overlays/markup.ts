import { IonicSafeString } from '@ionic/core/components';

/** Text from people and servers is drawn as text; only the app's own constants may carry markup. */
export type Text = string | Markup;

export class Markup {
  constructor(readonly html: string) {}
}

const entities: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, character => entities[character]!);

/**
 * Makes markup from a constant of the app: markup`<b>${name}</b>`. Every value put into it is escaped. Dialogs keep line
 * breaks, but not those before the constant's own tags.
 */
export function markup(constant: TemplateStringsArray, ...values: (string | number | Markup)[]): Markup {
  const pieces = values.map(value => (value instanceof Markup ? value.html : escapeHtml(String(value))));
  const parts = constant.map(part => part.replace(/\n\s*(?=<)/g, ''));
  return new Markup(parts.reduce((html, part, index) => html + pieces[index - 1] + part));
}

/** The form in which the control kit takes a message. */
export function toMessage(text: Text): string | IonicSafeString {
  return text instanceof Markup ? new IonicSafeString(text.html) : escapeHtml(text);
}
