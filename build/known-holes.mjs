// Names the packages in which a hole is known, in one line, or says nothing: also when nobody answers in time.
import { execFile } from 'node:child_process';

const root = new URL('..', import.meta.url);

/**
 * Resolves in every case, so one silent tool can't reject the whole Promise.all. The error is
 * ignored on purpose, since npm audit exits with a failure code when it finds something and still
 * prints its JSON. A timeout or missing program leaves text that doesn't parse, which becomes an
 * empty object.
 */
const ask = (program, args, folder = '.') => new Promise(answer =>
    execFile(program, args, { cwd: new URL(folder, root), timeout: 20_000, maxBuffer: 1 << 26 }, (_, reply) => {
        try { answer(JSON.parse(reply)); } catch { answer({}); }
    }));

const [nuget, ...npm] = await Promise.all([
    ask('dotnet', ['package', 'list', '--vulnerable', '--include-transitive', '--no-restore', '--format', 'json']),
    ask('npm', ['audit', '--json'], 'content'),
    ask('npm', ['audit', '--json'], 'build/grammars'),
]);

const packages = (nuget.projects ?? [])
    .flatMap(project => project.frameworks ?? [])
    .flatMap(framework => [...framework.topLevelPackages ?? [], ...framework.transitivePackages ?? []])
    .filter(found => found.vulnerabilities?.length > 0)
    .map(found => `${found.id} ${found.resolvedVersion}`);
const modules = npm.flatMap(reply => Object.values(reply.vulnerabilities ?? {})).map(found => `${found.name} ${found.range}`);
/**
 * The same package may turn up under several projects, frameworks or folders; the set names it
 * once.
 */
const all = [...new Set([...packages, ...modules])];
if (all.length > 0) console.log(`Holes are known in ${all.join(', ')}`);
