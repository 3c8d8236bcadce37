import type { Type } from '@angular/core';

type Load = () => Promise<Type<unknown> | { default: Type<unknown> }>;

export interface Section {
  title: string;
  key: string;
  /** The body comes when the section opens. */
  load: Load;
  /** What sets the frame of this body, or of its bar, apart. */
  bodyClass?: string;
  barClass?: string;
}

const section = (title: string, key: string, load: Load, frame: Partial<Section> = {}): Section => ({
  title,
  key,
  load,
  ...frame,
});

const notes = () => import('./sections/notes');

/** The catalogue, in the order of the page. */
export const sectionGroups: { title: string; sections: Section[] }[] = [
  {
    title: 'Styles and Themes',
    sections: [section('CSS Folder Structure', 'themesFolderStructure', () => import('./sections/folders.section'))],
  },
  {
    title: 'Styles and Themes - Globals',
    sections: [
      section('Box Shadows', 'shadows', () => import('./sections/shadows.section')),
      section('Colors', 'colors', () => import('./sections/colors.section'), { bodyClass: 'white' }),
    ],
  },
  {
    title: 'Styles and Themes - Styles',
    sections: [
      section('listItem', 'listItem', () => import('./sections/list-item.section')),
      section('ItemCard', 'ItemCard', () => import('./sections/item-card.section')),
      section('Zelvo Section', 'zelvoSection', () => import('./sections/zelvo-section.section')),
    ],
  },
  {
    title: 'Components',
    sections: [
      section('Worker Service List', 'sectionName', () => import('./sections/worker-services.section')),
      section('Button', 'button', () => import('./sections/button.section')),
      section('File Upload', 'fileUpload', () => import('./sections/file-upload.section')),
      section('Suburb selector / Auto Complete', 'suburb', () => import('./sections/suburb.section')),
      section('Input', 'input', () => import('./sections/input.section')),
      section('Tile Group', 'tileGroup', () => import('./sections/tile-group.section')),
      section('Carer List', 'carer-list', () => import('./sections/carer-list.section')),
      section(
        'Confirmation Popover Modal',
        'confirmationPopover',
        () => import('./sections/confirmation-popover.section'),
      ),
      section('Checkbox Group', 'checkboxGroup', () => import('./sections/checkbox-group.section')),
      section('Job Status Chips', 'jobStatusChips', () => import('./sections/job-status-chips.section')),
      section('Loader Service', 'loaderService', () => notes().then(m => m.LoaderServiceNote)),
      section(
        'Agreement Status Chip',
        'agreeementStatusChip',
        () => import('./sections/agreement-status-chip.section'),
      ),
      section('How It Works', 'howItWorks', () => import('./sections/how-it-works.section')),
      section('Heading', 'heading', () => import('./sections/heading.section')),
      section('Avatar', 'userAvatar', () => import('./sections/avatar.section')),
      section('Avatar group', 'avatarGroup', () => import('./sections/avatar-group.section')),
      section('Modal back button', 'modalBack', () => import('./sections/modal-back.section')),
      section('Banner', 'banner', () => import('./sections/banner.section'), { bodyClass: 'edge-to-edge' }),
      section(
        'Client Regular Job List Item',
        'clientRegularJobListItem',
        () => import('./sections/client-regular-job-list-item.section'),
      ),
      section('Clean Slate', 'cleanSlate', () => import('./sections/clean-slate.section')),
      section('Private job list item', 'privateJobListItem', () => import('./sections/private-job-list-item.section')),
      section('Feature tile', 'featureTile', () => notes().then(m => m.FeatureTileNote)),
      section(
        'Worker regular job list item',
        'workerRegularJobListItem',
        () => import('./sections/worker-regular-job-list-item.section'),
      ),
      section('Job properties', 'jobProperties', () => import('./sections/job-properties.section')),
      section('Job shared with names', 'jobSharedWithNames', () => import('./sections/job-shared-with-names.section')),
      section('Numeric Input', 'numericInput', () => import('./sections/numeric-input.section')),
      section('Radio Group', 'radioGroup', () => import('./sections/radio-group.section')),
      section('Contact Us', 'contactUs', () => import('./sections/contact-us.section')),
      section('Collapsible', 'collapsible', () => import('./sections/collapsible.section')),
      section('Carousel', 'carousel', () => import('./sections/carousel.section'), { bodyClass: 'carousel' }),
      section('re-captcha', 're-captcha', () => import('./sections/recaptcha.section')),
    ],
  },
  {
    title: 'Directives',
    sections: [
      section('Video chat directive', 'videoChatDirective', () => import('./sections/video-chat.section')),
      section(
        'Modal Accessibility Directive',
        'modalAccessibilityDirective',
        () => import('./sections/modal-accessibility.section'),
      ),
      section('Zelvo Session Dismissible', 'dismissible', () => import('./sections/session-dismissible.section')),
      section('View my profile', 'viewMyProfileDirective', () => import('./sections/view-my-profile.section')),
      section(
        'View other user profile directive',
        'viewOtherUserProfileDirective',
        () => import('./sections/view-other-user-profile.section'),
      ),
      section(
        'User account alerts page',
        'UserAccountAlertsDirective',
        () => import('./sections/user-account-alerts.section'),
      ),
      section('Max length directive', 'MaxLength', () => notes().then(m => m.MaxLengthNote)),
      section(
        'After Scrolled Into View Directive',
        'afterScrolledIntoViewDirective',
        () => import('./sections/after-scrolled-into-view.section'),
      ),
    ],
  },
  {
    title: 'Interceptors',
    sections: [
      section('Staging Interceptor', 'stagingInterceptor', () => notes().then(m => m.StagingInterceptorNote)),
      section('Native HTTP Interceptor', 'nativeHttpInterceptor', () => notes().then(m => m.NativeHttpInterceptorNote)),
      section('Token Refresh Interceptor', 'tokenRefreshInterceptor', () =>
        notes().then(m => m.TokenRefreshInterceptorNote),
      ),
      section('Server Unavailable Interceptor', 'serverUnavailableInterceptor', () =>
        notes().then(m => m.ServerUnavailableInterceptorNote),
      ),
      section('User Guard', 'userGuard', () => notes().then(m => m.UserGuardNote)),
      section('Register Guard', 'registerGuard', () => notes().then(m => m.RegisterGuardNote)),
      section('Role Guard', 'roleGuard', () => notes().then(m => m.RoleGuardNote)),
    ],
  },
  {
    title: 'Pipes',
    sections: [
      section('Remove timezone from date Pipe', 'RemoveTimezoneFromDatePipe', () =>
        notes().then(m => m.RemoveTimezoneFromDateNote),
      ),
    ],
  },
  {
    title: 'Custom validators',
    sections: [
      section('Email validator', 'emailValidator', () => import('./sections/email-validator.section')),
      section('Array to string Pipe', 'ArrayToString', () => import('./sections/array-to-string.section')),
    ],
  },
  {
    title: 'Services',
    sections: [
      section('Platform back button service', 'platformBackButtonService', () =>
        notes().then(m => m.PlatformBackButtonServiceNote),
      ),
      section(
        'Modal Dialog (Queue) Service',
        'modalDialogService',
        () => import('./sections/modal-dialog-service.section'),
      ),
      section('Prompts service', 'promptsService', () => import('./sections/prompts-service.section')),
      section('Backend static data service', 'BackendStaticDataService', () =>
        notes().then(m => m.BackendStaticDataServiceNote),
      ),
      section('Analytics Service', 'analytics-service', () => import('./sections/analytics-service.section'), {
        barClass: 'analytics-service-section',
      }),
    ],
  },
];
