/*
 * Gathers the short handbook notes that need little more than text, each a small component of its
 * own with a named export. They share no state and call none of the services, guards or
 * interceptors they describe, so the wording has to be kept in step by hand. Two of them expose an
 * address from the common list for their link.
 */
import { Component } from '@angular/core';
import { nativeHttpPlugin, storyCatalogue } from '../addresses';

/**
 * The link opens a new tab, and noopener keeps that tab from reaching back to the handbook through
 * window.opener.
 */
@Component({
  selector: 'app-feature-tile-note',
  template: `
    <p>Its examples have moved to the catalogue of component stories. <code>npm run storybook</code> starts it.</p>
    <p><a [href]="address" target="_blank" rel="noopener">Feature tile story</a></p>
  `,
})
export class FeatureTileNote {
  /**
   * A template reads only members of its class, so the imported constant needs this field.
   */
  protected readonly address = storyCatalogue;
}

/**
 * Going by this text, two overlapping requests lead to one hide, after the later of them has
 * ended.
 */
@Component({
  selector: 'app-loader-service-note',
  template: `
    <p>The loader service tells whether any HTTP request is in progress.</p>
    <p>
      The loader interceptor follows the app's HTTP requests. It calls <code>show</code> when one starts and
      <code>hide</code> when all have ended.
    </p>
    <p>There are two ways to use it:</p>
    <ul>
      <li>read its public property <code>isLoadingInProgress</code>, or</li>
      <li>subscribe to its stream <code>isLoading$</code>.</li>
    </ul>
  `,
})
export class LoaderServiceNote {}

/**
 * In HTML, maxlength works on text-like inputs only, hence a directive for numbers.
 */
@Component({
  selector: 'app-max-length-note',
  template: `
    <p>The directive <code>appMaxLength</code> stops typing when a number has as many digits as it may have.</p>
    <p>An input of the type number ignores its own <code>maxlength</code>.</p>
  `,
})
export class MaxLengthNote {}

@Component({
  selector: 'app-staging-interceptor-note',
  template: `<p>The staging environment needs one more request header, and this interceptor adds it.</p>`,
})
export class StagingInterceptorNote {}

@Component({
  selector: 'app-native-http-interceptor-note',
  template: `
    <p>
      On a phone, the app's HTTP requests go through the phone's native HTTP plugin, the preferred way for an app in a
      web view. <a [href]="address" target="_blank" rel="noopener">You can read more about it here.</a>
    </p>
  `,
})
export class NativeHttpInterceptorNote {
  /**
   * Passed on from the common list, so the link changes there and not in the template.
   */
  protected readonly address = nativeHttpPlugin;
}

/**
 * Both conditions must hold before anybody is signed out: an expired token that can still be
 * renewed only makes the request wait.
 */
@Component({
  selector: 'app-token-refresh-interceptor-note',
  template: `
    <p>
      The interceptor looks at the token's expiry to see whether a request has to wait for a new one. When the token has
      expired and can't be renewed, it signs the person out.
    </p>
  `,
})
export class TokenRefreshInterceptorNote {}

/**
 * The order matters to the reader: the 503 brings the alert, closing the alert brings the page,
 * and the page waits for the next return to the foreground.
 */
@Component({
  selector: 'app-server-unavailable-interceptor-note',
  template: `
    <p>
      While the back end is under maintenance, it answers with the status 503. The
      <code>serverUnavailableInterceptor</code> then shows a maintenance alert, and leads to the maintenance page once
      the alert is closed.
    </p>
    <p>When the app comes back to the foreground, that page starts it again as soon as the maintenance is over.</p>
  `,
})
export class ServerUnavailableInterceptorNote {}

@Component({
  selector: 'app-user-guard-note',
  template: `<p>The guard checks whether somebody is signed in.</p>`,
})
export class UserGuardNote {}

/**
 * The two routes are plain text, not read from the guard's list, so a route added there has to be
 * added here as well.
 */
@Component({
  selector: 'app-register-guard-note',
  template: `
    <p>Sign-up has several steps, each a page of its own. The guard does three things:</p>
    <ul>
      <li>It keeps signed-in people away from the sign-up pages.</li>
      <li>
        It leads back to the login page when somebody opens a page in the middle. AllowedDirectLandingPages names the
        routes from which a sign-up may start:
        <p><code>['consumer/who', 'worker/worker-type']</code></p>
      </li>
      <li>It leads to the login page when the registration service holds no record of a new user.</li>
    </ul>
  `,
})
export class RegisterGuardNote {}

/**
 * The shape of an entry is told in words, as a bare brace in an Angular template can be taken for
 * the start of an expression.
 */
@Component({
  selector: 'app-role-guard-note',
  template: `
    <p>
      The guard sends people elsewhere by their role. It reads the route's data <code>roleRoutes</code>: a list of
      entries, each with a <code>role</code> and a <code>route</code>.
    </p>
  `,
})
export class RoleGuardNote {}

/**
 * An example: midnight in Sydney at UTC+10 is 22:00 of the day before in Perth at UTC+8, so a
 * converted date would show one day early there.
 */
@Component({
  selector: 'app-remove-timezone-from-date-note',
  template: `
    <p>
      The back end sends dates in Sydney time, so that a date can show as the wrong day elsewhere. The pipe removes the
      time zone: the date shows as it was sent.
    </p>
  `,
})
export class RemoveTimezoneFromDateNote {}

/**
 * With a single handler, entering and leaving have to come in pairs, or a page left behind could
 * still steer the button.
 */
@Component({
  selector: 'app-platform-back-button-service-note',
  template: `
    <p>
      <code>PlatformBackButtonService</code> takes over the back button of Android phones and leads to an address of the
      page's choice in place of the page before.
    </p>
    <p>
      The app has only one such handler at a time. Each page subscribes to it when it is entered and unsubscribes when
      it is left.
    </p>
  `,
})
export class PlatformBackButtonServiceNote {}

@Component({
  selector: 'app-backend-static-data-service-note',
  template: `
    <p><code>BackendStaticDataService</code> asks for the back end's constants, anywhere in the app.</p>
    <p>To use it, import <strong>BackendStaticDataService</strong> and inject it.</p>
    <p>This service currently has 1 public methods</p>
    <ul>
      <li><code>getBackendStaticData(field)</code>: asks for the constant of this field.</li>
    </ul>
  `,
})
export class BackendStaticDataServiceNote {}
