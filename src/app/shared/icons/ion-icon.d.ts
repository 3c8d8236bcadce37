/** The kit leaves the type of this one out. */
declare module '@ionic/core/components/ion-icon.js' {
  export function defineCustomElement(): void;
}
