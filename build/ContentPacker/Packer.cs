/*
 * Sorts the files of the content tree into the planned bundles, makes their pictures and films,
 * and writes the bundles with the indexes that describe them. Pack runs it all and is meant to run
 * once: its first loop fills _assets, which the later steps read. Number fixes the ids before
 * WriteBundle makes the files, and only then do CheckPackage and DependenciesOf wait for the
 * references. The package is written last, since it contains the index of the others. Faults go to
 * the report while the packing goes on.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;
using Orvex.ContentPacker.Plans;
using Orvex.LocalServer.People;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>
/// Writes what the game loads: the package, the bundles that ship in "Pre-Bundles", those that the server offers in "bundles", and both
/// indexes. The same content gives the same bytes.
/// </summary>
/// <param name="references">What refers to what. Everything is packed before that is known, and only the indexes wait for it.</param>
public sealed class Packer(string contentFolder, ContentTree tree, BundlePlan plan, Task<ILookup<string, string>> references, IEnumerable<string> textCategories, PictureStore pictures,
    OutputFolder output, Action<ContentFault> report)
{
    private const string IndexName = "master_index";
    /// <summary>
    /// The size at full quality, which PictureOf divides: "ld" has the divisor 4, so its hull is 80
    /// by 50.
    /// </summary>
    private const int HullWidth = 320;
    private const int HullHeight = 200;
    /// <summary>
    /// A bundle without variants still gets one record, under the empty name, for which DivisorOf
    /// answers 1.
    /// </summary>
    private static readonly string[] s_noVariants = [""], s_variants = ["hd", "md", "ld"];

    /// <summary>
    /// Each planned bundle has its list from the start, even if no file falls into it, so the
    /// lookups by bundle need no test.
    /// </summary>
    private readonly Dictionary<PlannedBundle, List<ContentFile>> _assets = plan.Bundles.ToDictionary(bundle => bundle, _ => new List<ContentFile>());

    /// <summary>
    /// The first face asked for paints all of them, for the divisors 1, 2 and 4. Pictures are made
    /// in parallel, and Lazy lets one thread do this while the others wait.
    /// </summary>
    private readonly Lazy<FaceSource> _faces = new(() =>
    {
        tree.Faces.PaintAll(pictures, s_variants.Select(DivisorOf).ToList());
        return tree.Faces;
    });

    /// <summary>
    /// One hash over the stamps of all that pictures can show, so a change to any of these files
    /// counts as a change to each picture that uses it. The ordinal order keeps the hash
    /// independent of the order in which files are found. It has a ModelSource of its own because a
    /// field initializer can't reach _models.
    /// </summary>
    private readonly Lazy<string> _originOfPictures = new(() => PackingOrigin.Hash(
        tree.Files.Where(new ModelSource(tree).IsShown).Select(tree.FullPath)
            .Append(Path.Combine(contentFolder, "server", Person.File)).Concat(FilmSource.DrawingsIn(contentFolder)).Distinct().Where(File.Exists).Order(StringComparer.Ordinal).Select(PackingOrigin.StampOf)));

    /// <summary>
    /// Shared by all bundles and variants, as it keeps the meshes it has made.
    /// </summary>
    private readonly ModelSource _models = new(tree);

    private FilmSource Films => new(tree, _models, pictures);

    public void Pack()
    {
        foreach (var file in tree.Files)
        {
            // A file that no bundle takes is reported and ends up in no output.
            if (plan.BundleOf(file.Id) is { } bundle)
                _assets[bundle].Add(file);
            else
                report(new ContentFault(tree.FullPath(file), 1, 1, ContentError.BrokenRule, $"No bundle of bundles.xml takes '{file.Id}'."));
        }
        CheckNames();
        Films.Pack(contentFolder, _originOfPictures.Value, output, report);

        var records = Number();
        var packed = records.Select(bundle => bundle.Plan is null ? bundle.Record : WriteBundle(bundle.Plan, bundle.Record)).ToList();
        var package = ContentsOf(_assets[plan.Bundles.Single(bundle => bundle.IsPackage)], "");

        // From here on the references are needed; the slow work on the contents is done by now.
        CheckPackage();
        // Both lists have the same order, so each written record meets its own plan. The place 0
        // has no plan and gets no dependencies.
        var written = records.Zip(packed, (bundle, record) => record with { Dependencies = DependenciesOf(bundle.Plan, records) }).ToList();
        WriteIndex("bundles/" + IndexName, new BundleIndex(written, []));

        // Found by position, as a record itself doesn't tell whether its bundle ships. The place 0
        // counts as not packaged, and the test for i > 0 keeps it out of the second list too.
        var isPackaged = records.Select(bundle => bundle.Plan?.IsPackaged ?? false).ToList();
        var shipped = new BundleIndex(
            written.Where((_, i) => isPackaged[i]).ToList(), written.Where((_, i) => i > 0 && !isPackaged[i]).OrderBy(bundle => bundle.Order).ToList());
        Write("package.bundle", package
            .Append(("resources/prebundle_" + IndexName, AssetKind.Data, "", shipped.Write()))
            // The texts themselves come from the server, in the player's language.
            .Append(("resources/text_categories", AssetKind.Text, "", Encoding.UTF8.GetBytes(string.Join('\n', textCategories)))));
    }

    /// <summary>A picture is as large as the quality says; what else there is doesn't differ.</summary>
    private static int DivisorOf(string variant) => variant switch { "ld" => 4, "md" => 2, _ => 1 };

    /// <summary>Nothing of the package may wait for a bundle.</summary>
    private void CheckPackage()
    {
        foreach (var (bundle, files) in _assets.Where(entry => entry.Key.IsPackage))
        {
            foreach (var file in files)
            {
                // Ids that aren't in the tree are passed over, and a file gets one fault however
                // many references lead outside.
                if (references.Result[file.Id].FirstOrDefault(id => tree.Contains(id) && plan.BundleOf(id) != bundle) is { } outside)
                    report(new ContentFault(tree.FullPath(file), 1, 1, ContentError.BrokenRule, $"A file of the package refers to '{outside}', which lies in a bundle."));
            }
        }
    }

    /// <summary>The game loads assets from their bundles by name.</summary>
    private void CheckNames()
    {
        // Names only have to differ within one bundle, and the package is exempt. Three files of
        // one name give one fault, which lies at the last and names the first.
        foreach (var twins in _assets.Where(entry => !entry.Key.IsPackage).SelectMany(entry => entry.Value.GroupBy(file => AuthoredFile.NameOf(file.Id))).Where(group => group.Count() > 1))
            report(new ContentFault(tree.FullPath(twins.Last()), 1, 1, ContentError.DuplicateName, $"{twins.First().Path} lies in the same bundle under the same name."));
    }

    /// <summary>Gives each bundle and variant its number. The first place stays free, since 0 means "in no bundle".</summary>
    private List<(PlannedBundle? Plan, BundleRecord Record)> Number()
    {
        // An id is also the position in this list: with three variants the first bundle gets 1, 2
        // and 3, and the next one starts at 4.
        var records = new List<(PlannedBundle? Plan, BundleRecord Record)> { (null, new BundleRecord(IndexName, "", 0, 0, [], [], 1, 0, [])) };
        foreach (var bundle in plan.Bundles.Where(bundle => !bundle.IsPackage))
        {
            foreach (string variant in bundle.HasVariants ? s_variants : s_noVariants)
                records.Add((bundle, new BundleRecord(bundle.Name, variant, (ushort)records.Count, (ushort)records.Count, [], [], 0, 0, [])));
        }

        // A second pass, because a record can name its siblings only when all have their numbers:
        // of 1, 2 and 3, the first gets 2 and 3.
        return records.Select(entry => entry with
        {
            Record = entry.Record with
            {
                OtherVariants = records.Where(other => other.Plan == entry.Plan && other.Record.Id != entry.Record.Id).Select(other => other.Record.Id).ToArray(),
            },
        }).ToList();
    }

    /// <summary>
    /// Follows the references from bundle to bundle, so indirect dependencies are included. A
    /// bundle joins the queue only when it is first found, which ends the search even if bundles
    /// refer to each other in a circle. The package and the bundle itself are left out.
    /// </summary>
    private ushort[] DependenciesOf(PlannedBundle? bundle, List<(PlannedBundle? Plan, BundleRecord Record)> records)
    {
        var found = new HashSet<PlannedBundle>();
        var waiting = new Queue<PlannedBundle>(bundle is null ? [] : [bundle]);
        while (waiting.TryDequeue(out var next))
        {
            foreach (string id in _assets[next].SelectMany(file => references.Result[file.Id]))
            {
                if (plan.BundleOf(id) is { IsPackage: false } other && other != bundle && found.Add(other))
                    waiting.Enqueue(other);
            }
        }
        // A bundle with variants is named by its first record: of 4, 5 and 6 only 4 is listed.
        return found.Select(plan => records.Find(other => other.Plan == plan).Record.Id).Order().ToArray();
    }

    private BundleRecord WriteBundle(PlannedBundle bundle, BundleRecord record)
    {
        // The order by id gives the same bytes and the same origin on each run, and the asset
        // records below follow it.
        var files = _assets[bundle].OrderBy(file => file.Id, StringComparer.Ordinal).ToList();
        string file = output.Take(bundle.IsPackaged ? $"Pre-Bundles/{record.FullName}.bundle" : $"bundles/{record.FullName}", OriginOf(files),
            () => Bundle(ContentsOf(files, record.Variant)));
        // Hash and size come from the file on disk, since the contents aren't made at all when the
        // origin is unchanged.
        return record with
        {
            Hash = BundleVersion.OfFile(file),
            FileSize = new FileInfo(file).Length,
            Assets = files.Select(file => new AssetRecord(AuthoredFile.NameOf(file.Id), NameHash.Of(file.Id))).ToArray(),
        };
    }

    private void WriteIndex(string path, BundleIndex index) => Write(path, [(IndexName, AssetKind.Data, "", index.Write())]);

    /// <summary>A picture or a film may show others, and models; what else there is goes in as it lies there.</summary>
    private string OriginOf(IReadOnlyCollection<ContentFile> files) => PackingOrigin.Hash(files
        .Select(file => $"{file.Id} {PackingOrigin.StampOf(tree.FullPath(file))} {(file.Made is { } made ? Convert.ToHexStringLower(SHA256.HashData(made)) : "")}")
        .Append(files.Any(static file => file.Kind is AssetKind.Picture or AssetKind.Film) ? _originOfPictures.Value : ""));

    /// <summary>
    /// For the package and the indexes, which are put together on each run; the output folder
    /// leaves the file alone if the bytes are equal.
    /// </summary>
    private void Write(string path, IEnumerable<(string, AssetKind, string, byte[])> assets) => output.Write(path, Bundle(assets));

    private static byte[] Bundle(IEnumerable<(string, AssetKind, string, byte[])> assets)
    {
        var bundle = new MemoryStream();
        AssetBundle.Write(bundle, assets);
        return bundle.ToArray();
    }

    /// <summary>Side by side, one by one: a poster takes a thousand times as long as a text, and they lie next to each other.</summary>
    private List<(string, AssetKind, string, byte[])> ContentsOf(IList<ContentFile> files, string variant) =>
        Partitioner.Create(files, loadBalance: true).AsParallel().AsOrdered().Select(file => Content(file, variant)).ToList();

    private (string, AssetKind, string, byte[]) Content(ContentFile file, string variant)
    {
        // Bytes already made go before the file on disk. The content starts as the source, so
        // there is something to pack even if making it breaks off.
        byte[] source = file.Made ?? File.ReadAllBytes(tree.FullPath(file)), content = source;
        ContentException.Try(tree.FullPath(file), report, () => content = file.Kind switch
        {
            AssetKind.Picture => PictureOf(file, source, DivisorOf(variant)),
            AssetKind.Film => Films.Make(source),
            _ => source,
        });
        return (file.Id, file.Kind, file.Path, content);
    }

    /// <summary>
    /// The first argument of each Take has to change with whatever changes the picture, apart from
    /// the divisor, which is passed beside it.
    /// </summary>
    private byte[] PictureOf(ContentFile file, byte[] source, int divisor)
    {
        switch (Path.GetExtension(file.Path))
        {
            case ".xml":
                return _faces.Value.Take(file.Id, divisor);
            case ".svg":
                // The scale belongs to the key because the same drawing can be wanted in several
                // sizes. Scale 2 with divisor 4 paints at 0.5.
                return pictures.Take(file.Scale == 1 ? source : [.. source, (byte)file.Scale], divisor, () => Pictures.Paint(source, (float)file.Scale / divisor));
            case FilmSource.PosterExtension:
                return Films.MakePoster(source, divisor);
            case ".hull":
                // The source holds only the name of a model, which stays when the model changes,
                // so the hash of its mesh is the key.
                return pictures.Take(_models.SourceOf(ModelIn(source)), divisor, () => _models.Paint(ModelIn(source), HullWidth / divisor, HullHeight / divisor), nameof(Hulls));
            case ".plan":
                // The package is made anew with each change of the content, and a hull takes long.
                byte[] shape = pictures.Take(Encoding.UTF8.GetBytes($"{_originOfPictures.Value} {file.Path}"), 1, () => _models.SourceOf(ModelIn(source)), extension: ".shape");
                // Keyed by the mesh's hash, so a content change that leaves this mesh as it was
                // needs no new picture.
                return pictures.Take([.. shape, (byte)file.Scale], divisor, () => PlanPicture.Paint(_models.MeshOf(ModelIn(source)), (float)file.Scale / divisor), nameof(Plans));
            default:
                // At full quality the file goes in byte for byte, without being encoded again.
                return divisor == 1 ? source : pictures.Take(source, divisor, () => Pictures.Shrink(source, divisor));
        }
    }

    /// <summary>
    /// Trimmed, so that a line break at the end of the file doesn't become part of the model's id.
    /// </summary>
    private static string ModelIn(byte[] source) => Encoding.UTF8.GetString(source).Trim();
}
