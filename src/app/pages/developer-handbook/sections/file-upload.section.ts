import { Component } from '@angular/core';
import { FileUploadComponent } from '@shared/file-upload/file-upload.component';

@Component({
  selector: 'app-file-upload-section',
  imports: [FileUploadComponent],
  template: `
    <p>The file upload lets a person attach a file and sends it to the API.</p>
    <p>
      For a file that was uploaded before, the parent calls <code>getAllAssets()</code> of the assets service and passes
      the <code>assetDetails</code> that it gets to <code>app-file-upload</code>.
    </p>
    <ol>
      <li>
        For a new file, pass <code>assetDetails</code> with a <code>sort_value</code>, also known as the
        <code>assetId</code>.
      </li>
      <li><code>fileConfig</code> limits the size and the types of files.</li>
      <li><code>buttonCategory</code> changes the button’s category: <strong>outline</strong> by default.</li>
      <li><code>buttonIcon</code> gives the button an icon.</li>
    </ol>
    <app-file-upload [assetDetails]="assetDetails" [fileConfig]="fileConfig" />
  `,
})
export default class FileUploadSection {
  protected readonly assetDetails = { sort_value: 'test' };
  protected readonly fileConfig = { acceptedFileTypes: 'image/*,application/pdf', maxFileSizeInMB: 10 };
}
