/*
 * Serves fixed HTML pages, each at its own address under /DashBoard/. One handler is registered
 * for each entry of the table, so a new entry gets its address without further code. The handler
 * joins title, text and styles into one document at each request.
 */
import { Endpoint } from '../endpoint';

/** The site's own pages, which the app shows in frames. */
const PAGES: Record<string, { title: string; text: string }> = {
  aboutUsStaticPageGet: {
    title: 'About Us',
    text: `<p>The Department of Finance pays the salaries and pensions of the state's employees, keeps its accounts and
      receives what the public pays to it.</p>
      <p>This app brings its services to your phone: leave, loans and travel for employees, information for pensioners,
      and payments for everybody.</p>`,
  },
  contectUsStaticPageGet: {
    title: 'Contact Us',
    text: `<h2>Help desk</h2><p>Monday to Friday, 10:00 to 17:30<br>Telephone 1800 000 0000<br>help@zukavo.example</p>
      <h2>Office</h2><p>Department of Finance<br>1 Treasury Road, Block A</p>`,
  },
  termsStaticPageGet: {
    title: 'Terms and Conditions',
    text: `<ol><li>The app is for the personal use of the person whose mobile number is registered.</li>
      <li>Keep your MPIN to yourself. Whatever is done with it counts as done by you.</li>
      <li>What you apply for in the app counts as applied for in writing.</li>
      <li>The department may change the services of the app at any time.</li></ol>`,
  },
};

const LOOKS = 'body{margin:16px;font:16px/1.5 system-ui,sans-serif;color:#171d1d}h1,h2{color:#00504f}li{margin:8px 0}';

export function pageEndpoints(endpoint: Endpoint): void {
  // The key becomes the file name, as in /DashBoard/aboutUsStaticPageGet.html, so renaming a key
  // moves the page.
  for (const [page, { title, text }] of Object.entries(PAGES)) {
    endpoint(`/DashBoard/${page}.html`, ({ reply }) => {
      reply.type('text/html; charset=utf-8');
      // Title and text go in as they are. That lets the text bring its own markup, and a literal
      // ampersand has to be written as an entity.
      return `<!doctype html><html lang="en"><meta name="viewport" content="width=device-width">
        <title>${title}</title><style>${LOOKS}</style><h1>${title}</h1>${text}</html>`;
    });
  }
}
