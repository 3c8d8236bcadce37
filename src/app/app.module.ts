import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { NgModule } from '@angular/core';
import { BrowserModule } from '@angular/platform-browser';
import { RouteReuseStrategy, RouterModule } from '@angular/router';
import { CoreModule } from '@core/core.module';
import { interceptors } from '@core/interceptors';
import { createRoutes } from '@core/routes/app.routes';
import { IdlePreloading } from '@core/routes/idle-preloading';
import { RootNavController } from '@core/routes/root-nav-controller';
import { provideControlKit } from '@core/start/kit.providers';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { NavController } from '@ionic/angular/nav-controller';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { developerTools } from '../environments/developer-tools';
import { AppComponent } from './app.component';
import { FlexModule } from './flex/flex.module';
import { LoginPageModule } from './pages/login/login.module';

const strictChecks = {
  strictStateImmutability: true,
  strictActionImmutability: true,
  strictStateSerializability: true,
  strictActionSerializability: true,
};

@NgModule({
  imports: [
    AppComponent,
    BrowserModule,
    StoreModule.forRoot({}, { runtimeChecks: strictChecks }),
    EffectsModule.forRoot(),
    CoreModule,
    RouterModule.forRoot(
      createRoutes(
        () => LoginPageModule,
        () => FlexModule,
      ),
      { preloadingStrategy: IdlePreloading, resolveNavigationPromiseOnError: true },
    ),
  ],
  providers: [
    developerTools,
    provideHttpClient(withInterceptors(interceptors)),
    provideControlKit(),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: NavController, useExisting: RootNavController },
  ],
  bootstrap: [AppComponent],
})
export class AppModule {}
