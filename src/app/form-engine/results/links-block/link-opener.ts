import { LinkGroup } from '../block';

/** Follows a link in the way of the portal that shows it. */
export abstract class LinkOpener {
  abstract open(link: LinkGroup['links'][number]): void;
}
