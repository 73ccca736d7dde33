import { Injectable } from '@angular/core';
import { P2ConfigService } from '../state/p2-config.service';

/**
 * Who is signed in to the vendor portal. The configuration of its servers stands in `P2ConfigService`, as that of the
 * receipt portal does.
 */
@Injectable({ providedIn: 'root' })
export class YeltConfigService extends P2ConfigService {
  override readonly header = 'YELT';
}
