// Pages of the website to which the application links.
import { open } from '../http/route';

/**
 * The key is the path of the page, the first string its title and the others its paragraphs. An
 * entry added here gets its route from `routes` below without further code.
 */
const pages: Record<string, [title: string, ...paragraphs: string[]]> = {
  '/privacy': [
    'Privacy Policy',
    'Your date of birth, e-mail address and phone number are seen by nobody but you.',
    'What you say in a room is heard by those in the room. Voices are not recorded.',
    'You can delete your account and everything about you at any time, in Settings.',
  ],
  '/terms': [
    'Terms of Service',
    'Tavrio is for adults: you must be at least 18 years old.',
    'Be kind. Who harasses, threatens or cheats others loses the account.',
    'Coins and gifts are entertainment. They have no value in cash.',
  ],
  '/safety': [
    'Child Safety Standards',
    'Nobody under 18 may use Tavrio, and content that endangers children is removed and reported to the authorities.',
    'If you see something that worries you, report the person or room, or write to us.',
  ],
  '/delete-account': [
    'Deleting your account',
    'Open Tavrio, then Me, Settings, Delete Account.',
    'Your profile, messages and personal information are removed at once. This cannot be undone.',
  ],
};

/**
 * Puts title and paragraphs into the markup as they are, so a `<` or `&` in the texts above counts
 * as HTML. The missing `head` and `body` tags are optional in HTML, and browsers add these
 * elements themselves.
 */
const html = (title: string, paragraphs: string[]) => `<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>${title} · Tavrio</title>
<style>body{font:17px/1.6 system-ui;background:#0a0414;color:#e6dcf5;max-width:34rem;margin:3rem auto;padding:0 1.25rem}
h1{color:#ffc84d;line-height:1.2}</style>
<h1>${title}</h1>${paragraphs.map((paragraph) => `<p>${paragraph}</p>`).join('')}
<p><small>This is the local sandbox's copy of the page.</small></p></html>`;

/**
 * Makes one route for each entry of `pages`. The page is put together when it is requested, and
 * its type is set explicitly so that the string is shown as HTML and the "·" in the title is read
 * as UTF-8.
 */
export const routes = Object.entries(pages).map(([path, [title, ...paragraphs]]) =>
  open.page(path, ({ reply }) => reply.type('text/html; charset=utf-8').send(html(title, paragraphs))),
);
