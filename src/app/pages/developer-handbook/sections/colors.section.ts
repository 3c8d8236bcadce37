import { Component, input } from '@angular/core';
import { IonCard } from '@ionic/angular/ion-card';
import { IonCardContent } from '@ionic/angular/ion-card-content';
import { designFile, kitDocumentation } from '../addresses';
import { colorCategories } from '../demo-data';

@Component({
  selector: 'app-color-tile',
  imports: [IonCard, IonCardContent],
  template: `
    <ion-card [color]="color()">
      <ion-card-content>
        <div>
          @if (hasLabels()) {
            <strong>As property: </strong>
          }
          {{ color() }}
        </div>
        <div>
          @if (hasLabels()) {
            <strong>As class: </strong>
          }
          ion-color-{{ color() }}
        </div>
      </ion-card-content>
    </ion-card>
  `,
  styles: `
    ion-card {
      min-width: 150px;
      max-width: 350px;
      margin: 0;
    }
    ion-card-content {
      padding-inline: 0.75rem;
      font-size: 0.875rem;
    }
  `,
})
class ColorTileComponent {
  readonly color = input.required<string>();
  readonly hasLabels = input(false);
}

const byName = <Value>(values: Record<string, Value>) => Object.entries(values).sort(([a], [b]) => (a < b ? -1 : 1));

@Component({
  selector: 'app-colors-section',
  imports: [ColorTileComponent],
  template: `
    <p>
      The design file is the source of truth for the colours of the design system and for what goes together:
      <a [href]="designFile" target="_blank" rel="noopener">the colours in the design file</a>.
    </p>
    <p>
      The colours below follow the rules of the control kit's
      <a [href]="kitDocumentation" target="_blank" rel="noopener">colour generator</a>. Like the kit's own, each can be
      used as a colour property or as a class.
    </p>
    <p>On a tile, the first name is that of the property, the second that of the class.</p>
    <p>
      <strong>As property:</strong> lilac-100<br />
      <strong>As class:</strong> ion-color-lilac-100
    </p>
    <p>The contrast colour is white or grey-500, as with the kit's own colours.</p>
    <app-color-tile color="grey-500" [hasLabels]="true" />
    <h3>COLORS:</h3>
    @for (category of categories; track category.name) {
      <h4>{{ category.name }}</h4>
      @for (group of category.groups; track group.name) {
        @if (group.name) {
          <h5>{{ group.name }}</h5>
        } @else {
          <br />
        }
        <div class="tiles">
          @for (color of group.colors; track color) {
            <app-color-tile [color]="color" />
          }
        </div>
      }
    }
  `,
  styles: `
    .tiles {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(10.5rem, 100%), 1fr));
      gap: 0.5rem;
    }
  `,
})
export default class ColorsSection {
  protected readonly designFile = `${designFile}/colours`;
  protected readonly kitDocumentation = kitDocumentation;
  protected readonly categories = byName(colorCategories).map(([name, groups]) => ({
    name,
    groups: byName(groups).map(([group, colors]) => ({ name: group, colors })),
  }));
}
