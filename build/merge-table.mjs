// Merges tables of texts by their cells: node merge-table.mjs BASE OURS THEIRS. Git calls it, and finds the result in OURS.
// Each row has ten languages, so two people who correct different ones change the same line. Cells that only one side has changed are taken
// into all three versions first; what is left is merged by lines as ever, and a row in which both have changed a cell is the only conflict.
import { readFileSync, writeFileSync } from 'node:fs';
import { spawnSync } from 'node:child_process';

const files = process.argv.slice(2, 5);

/** The rows of a table as lists of cells, each as it stands in the file; null for one that is damaged or has a key twice. */
function read(file) {
    const text = readFileSync(file, 'utf8');
    const rows = new Map();
    let cells = [], start = 0, quoted = false;
    for (let at = 0; at <= text.length; at++) {
        if (text[at] === '"') quoted = !quoted;
        if (quoted && at < text.length || at < text.length && text[at] !== ',' && text[at] !== '\n') continue;
        if (at === text.length && start === at && cells.length === 0) break;
        cells.push(text.slice(start, at));
        start = at + 1;
        if (text[at] === ',') continue;
        if (quoted || rows.has(cells[0])) return null;
        rows.set(cells[0], cells);
        cells = [];
    }
    return { rows, end: text.endsWith('\n') ? '\n' : '' };
}

const write = (file, { rows, end }) => writeFileSync(file, [...rows.values()].map(cells => cells.join(',')).join('\n') + end);

const tables = files.map(read);
const [base, ours, theirs] = tables.map(table => table?.rows);
const heading = rows => rows?.values().next().value?.join(',');
if (base && ours && theirs && heading(base) === heading(ours) && heading(base) === heading(theirs)) {
    for (const [key, old] of base) {
        const [mine, other] = [ours.get(key), theirs.get(key)];
        if (mine?.length !== old.length || other?.length !== old.length) continue;
        old.forEach((cell, column) => {
            if (mine[column] === cell) mine[column] = old[column] = other[column];
            else if (other[column] === cell || other[column] === mine[column]) other[column] = old[column] = mine[column];
        });
    }
    files.forEach((file, side) => write(file, tables[side]));
}

const [from, into, other] = files;
const { status } = spawnSync('git', ['merge-file', '-L', 'ours', '-L', 'base', '-L', 'theirs', into, from, other], { stdio: 'inherit' });
process.exit(status === null || status > 127 ? 128 : status);
