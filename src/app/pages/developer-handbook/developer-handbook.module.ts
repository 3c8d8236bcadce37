import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { DeveloperHandbookComponent } from './developer-handbook.component';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: DeveloperHandbookComponent }])] })
export class DeveloperHandbookModule {}
