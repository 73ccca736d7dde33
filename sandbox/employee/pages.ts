import { Endpoint } from '../endpoint';

/** The site's own pages, which the app shows in frames. */
const PAGES: Record<string, string> = {
  termsStaticPageGet: 'Terms and Conditions',
  aboutUsStaticPageGet: 'About Us',
  contectUsStaticPageGet: 'Contact Us',
};

export function pageEndpoints(endpoint: Endpoint): void {
  for (const [page, title] of Object.entries(PAGES)) {
    endpoint(`/DashBoard/${page}.html`, ({ reply }) => {
      reply.type('text/html');
      return `<!doctype html><title>${title}</title><h1>${title}</h1><p>Text of the department.</p>`;
    });
  }
}
