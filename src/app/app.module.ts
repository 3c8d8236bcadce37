import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { NgModule } from '@angular/core';
import { BrowserModule } from '@angular/platform-browser';
import { PreloadAllModules, RouteReuseStrategy, RouterModule } from '@angular/router';
import { interceptors } from '@core/interceptors';
import { createRoutes } from '@core/routes/app.routes';
import { IonicRouteStrategy, provideIonicAngular } from '@ionic/angular';
import { AppComponent } from './app.component';
import { FlexModule } from './flex/flex.module';

@NgModule({
  imports: [
    AppComponent,
    BrowserModule,
    RouterModule.forRoot(
      createRoutes(() => FlexModule),
      { preloadingStrategy: PreloadAllModules },
    ),
  ],
  providers: [
    provideHttpClient(withInterceptors(interceptors)),
    provideIonicAngular({ mode: 'md', rippleEffect: false, innerHTMLTemplatesEnabled: true, useSetInputAPI: true }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ],
  bootstrap: [AppComponent],
})
export class AppModule {}
