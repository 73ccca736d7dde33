// Stores the built files compressed beside themselves, as servers send them, and holds the first download to its limit.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { brotliCompressSync, gzipSync } from 'node:zlib';

const LIMIT = 200_000;
const dist = join(import.meta.dirname, '../dist');
/** A deployer edits them in place: a compressed copy would go stale. */
const EDITED = ['settings.json', 'treasury-offices.json'];

/** Compressed size by file name. */
const sizes = new Map();
for (const entry of readdirSync(dist, { recursive: true, withFileTypes: true })) {
  if (entry.isFile() && /\.(js|css|html|json|svg)$/.test(entry.name) && !EDITED.includes(entry.name)) {
    const path = join(entry.parentPath, entry.name);
    const content = readFileSync(path);
    const gzip = gzipSync(content, { level: 9 });
    writeFileSync(`${path}.gz`, gzip);
    writeFileSync(`${path}.br`, brotliCompressSync(content));
    sizes.set(relative(dist, path), gzip.length);
  }
}

/** The start page, what it names, and what these import before they run. */
const initial = new Set(['index.html']);
for (const file of initial) {
  const text = readFileSync(join(dist, file), 'utf8');
  const names = file.endsWith('.html')
    ? text.matchAll(/(?:src|href)="([^"]+\.(?:js|css))"/g)
    : text.matchAll(/(?:\bfrom|\bimport)\s*"\.\/([^"]+\.js)"/g);
  for (const [, name] of names) {
    if (sizes.has(name)) {
      initial.add(name);
    }
  }
}

const total = [...initial].reduce((sum, file) => sum + sizes.get(file), 0);
console.log(`Initial download: ${(total / 1000).toFixed(1)} kB compressed, of at most ${LIMIT / 1000} kB`);
if (total > LIMIT) {
  console.error('The initial download is too large.');
  process.exit(1);
}
