import { Component, DestroyRef, type ElementRef, inject, input, output, signal, viewChild } from '@angular/core';
import { describeFailure } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { IonIcon } from '@shared/icons/icon.component';

/** Plays a stream. What this takes is fetched when somebody presses play. */
@Component({
  selector: 'app-video-player',
  imports: [IonIcon],
  template: `
    @if (videoUrl()) {
      <video
        #video
        title="Getting Started Video"
        playsinline
        preload="none"
        [poster]="thumbnailUrl()"
        [controls]="isStarted()"
        (play)="playEvent.emit()"
        (pause)="reportPause()"
        (ended)="endedEvent.emit()"
      ></video>
      @if (!isStarted()) {
        <button type="button" aria-label="Play the video" (click)="start()">
          <ion-icon aria-hidden="true" name="play" />
        </button>
      }
    }
  `,
  styleUrl: './video-player.component.scss',
  host: { '[class.started]': 'isStarted()' },
})
export class VideoPlayerComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly video = viewChild<ElementRef<HTMLVideoElement>>('video');

  readonly thumbnailUrl = input('');
  readonly videoUrl = input('');
  readonly playEvent = output<void>();
  /** The whole percentage that was watched. */
  readonly pauseEvent = output<number>();
  readonly endedEvent = output<void>();

  protected readonly isStarted = signal(false);
  private stop = () => {};

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stop());
  }

  pause(): void {
    this.video()?.nativeElement.pause();
  }

  protected async start(): Promise<void> {
    const video = this.video()!.nativeElement;
    this.isStarted.set(true);
    try {
      await this.open(video);
      await video.play();
    } catch (failure) {
      this.fail(failure);
    }
  }

  protected reportPause(): void {
    const { currentTime, duration } = this.video()!.nativeElement;
    this.pauseEvent.emit(Math.trunc((100 * currentTime) / duration) || 0);
  }

  private async open(video: HTMLVideoElement): Promise<void> {
    const { default: Hls } = await import('hls.js');
    if (!Hls.isSupported()) {
      video.src = this.videoUrl(); // such as on older iPhones, which play streams by themselves
      return;
    }
    const player = new Hls();
    this.stop = () => player.destroy();
    player.on(Hls.Events.ERROR, (_, { fatal, error }) => fatal && this.fail(error));
    player.loadSource(this.videoUrl());
    player.attachMedia(video);
  }

  /** Back to the picture, to be pressed again. */
  private fail(failure: unknown): void {
    if (!this.isStarted()) return;
    console.error('The video does not play:', describeFailure(failure));
    this.stop();
    this.isStarted.set(false);
    void this.overlays.tellFailure(failure);
  }
}
