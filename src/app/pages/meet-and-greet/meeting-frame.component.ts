import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

/** The frame of every page about a meet and greet. What carries `slot="footer"` stands below the content. */
@Component({
  selector: 'app-meeting-frame',
  imports: [IonContent, PageHeaderComponent],
  template: `
    <app-page-header [title]="title()" [leave]="back" [isLoading]="isLoading()" />
    <ion-content>
      <div class="column"><ng-content /></div>
    </ion-content>
    <ng-content select="[slot=footer]" />
  `,
  styles: `
    :host {
      display: contents;
    }
    .column {
      max-width: 40rem;
      margin: 0 auto;
      padding: 1.5rem 1rem;
    }
  `,
})
export class MeetingFrameComponent {
  private readonly navController = inject(NavController);

  readonly title = input.required<string>();
  readonly isLoading = input(false);

  protected readonly back = async () => {
    if (!(await this.navController.pop())) await this.navController.navigateBack('conversations');
  };
}
