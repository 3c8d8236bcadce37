import { Component } from '@angular/core';

@Component({
  selector: 'app-folders-section',
  template: `
    @for (folder of folders; track folder.name) {
      <h3>{{ folder.name }}</h3>
      <p>{{ folder.text }}</p>
    }
  `,
})
export default class FoldersSection {
  protected readonly folders = [
    {
      name: 'Globals',
      text: 'What holds for the whole app: its theme, typography, colours and shadows.',
    },
    {
      name: 'Ionic',
      text: 'One file for each control of the kit, named after it. Whatever changes a control everywhere, or by a class, stands there.',
    },
    {
      name: 'Mixins',
      text: 'All mixins of the app, such as those of the typography and the headings.',
    },
    {
      name: 'Styles',
      text: 'Global styles of things made of several parts, such as zelvo-section, listItem, itemCard and notes.',
    },
    {
      name: 'Utils',
      text: 'All classes that do one thing, such as half-margin-* and screen-reader-only.',
    },
  ];
}
