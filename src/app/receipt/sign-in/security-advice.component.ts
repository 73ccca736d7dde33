import { ChangeDetectionStrategy, Component } from '@angular/core';

const ADVICE = [
  'Ensure you access this portal from a trusted device only, preferably one that you personally own.',
  'Ensure the operating system, browsers, plugins, and supporting software on your device are updated to the latest supported versions.',
  'Remove unauthorized software from your device, especially legacy and unsupported programs.',
  'Enable your system firewall and install suitable anti-malware, anti-ransomware, anti-virus, and anti-exploit software.',
  'Configure regular system scans.',
  'Disable unnecessary network ports and services.',
  'Do not save your credentials in the browser store.',
];

@Component({
  selector: 'app-security-advice',
  template: `
    <h2>Security Advisories and Best Practices:</h2>
    <ul>
      @for (advice of advices; track advice) {
        <li>{{ advice }}</li>
      }
    </ul>
  `,
  styles: `
    h2 {
      margin: 0 0 4px;
      font: var(--mat-sys-label-large);
    }

    ul {
      margin: 0;
      padding-inline-start: 16px;
      color: var(--mat-sys-on-surface-variant);
      font: var(--mat-sys-label-small);
      font-weight: 400;
      line-height: 1.35;
    }

    @media (width >= 960px) {
      h2 {
        font: var(--mat-sys-title-medium);
      }

      ul {
        padding-inline-start: 20px;
        font: var(--mat-sys-body-medium);
      }

      li + li {
        margin-top: 8px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SecurityAdviceComponent {
  protected readonly advices = ADVICE;
}
