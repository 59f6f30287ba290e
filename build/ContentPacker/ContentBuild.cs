using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.ExceptionServices;
using System.Text;
using System.Threading.Tasks;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>Checks the whole content of a source tree and packs it.</summary>
public sealed class ContentBuild
{
    private readonly List<ContentFault> _faults = [];
    private readonly bool _isForPlayers;
    private readonly List<AuthoredValue> _values = [];
    private readonly List<AuthoredComponent> _components = [];
    private readonly HashSet<(string From, string To)> _references = [];
    private readonly ConcurrentQueue<ExceptionDispatchInfo> _stumbles = [];
    private readonly TaskCompletionSource<ILookup<string, string>> _allReferences = new();
    private readonly string _root;
    private readonly ContentTree _tree;
    private readonly CheckedContent _content;
    private readonly Task<IReadOnlyList<ContentFault>> _faultsOfFiles;

    /// <param name="root">The source tree.</param>
    /// <param name="assemblies">Hold the classes that the content names.</param>
    /// <param name="isForPlayers">Leaves out the tools of developers, whose classes aren't there either.</param>
    public ContentBuild(string root, IEnumerable<Assembly> assemblies, ClientCode code, bool isForPlayers = false)
    {
        _root = root;
        var types = Task.Run(() => new ContentTypes(assemblies));
        _isForPlayers = isForPlayers;
        var texts = Task.Run(() => new TextBook(ContentFolder, Report));
        _tree = new ContentTree(root, Report, isForPlayers);
        Loader = new ContentLoader(types.Result, _tree, Report)
        {
            ValueRead = _values.Add,
            ComponentMade = _components.Add,
            Referred = (file, id) => _references.Add((file.Id, id)),
        };
        _content = new CheckedContent(_tree, Loader, texts.GetAwaiter().GetResult(), _values, _components, Path.Combine(_root, "src"), code);
        _faultsOfFiles = Task.Run(() => FaultsFoundBy(static check => check.ReadsFilesOnly));
    }

    public ContentLoader Loader { get; }

    public PictureStore Pictures { get; init; } = PictureStore.OfUser();

    private string ContentFolder => Path.Combine(_root, "content");

    /// <summary>Paints what takes longest into the store, where <see cref="Pack"/> finds it. That needs none of the game's classes.</summary>
    public static void PaintAhead(string root)
    {
        var (tree, pictures) = (new ContentTree(root, static _ => { }), PictureStore.OfUser());
        Parallel.Invoke(() => new FilmSource(tree, new ModelSource(tree), pictures).PaintAhead(Path.Combine(root, "content")), () => tree.Faces.PaintAll(pictures, [1, 2, 4]));
    }

    /// <summary>Makes what each file describes. The checks look at that.</summary>
    public ContentBuild Load()
    {
        foreach (var file in _tree.Authored.Where(file => file.Id != Look.Id))
            Loader.Verify(file);
        _allReferences.SetResult(_references.ToLookup(static pair => pair.From, static pair => pair.To));
        return this;
    }

    /// <summary>Runs every check; one run finds all faults.</summary>
    public IReadOnlyList<ContentFault> Check()
    {
        _faults.AddRange(FaultsFoundBy(static check => !check.ReadsFilesOnly));
        _faults.AddRange(_faultsOfFiles.Result);
        var faults = DamagedFiles.WithoutConsequences(_faults.Distinct())
            // Players get all texts in their language.
            .Select(fault => _isForPlayers && fault.Error == ContentError.MissingTranslation ? fault with { Error = ContentError.BrokenRule } : fault)
            .OrderBy(static fault => fault.Error != ContentError.UnreadableFile).ThenBy(fault => fault.File, StringComparer.Ordinal).ThenBy(fault => (fault.Line, fault.Column)).ToList();
        // A check may have stumbled over what others have found.
        if (faults.All(static fault => fault.IsWarning) && _stumbles.TryPeek(out var stumble))
            stumble.Throw();
        return faults;
    }

    private IReadOnlyList<ContentFault> FaultsFoundBy(Func<IContentCheck, bool> wanted) => typeof(IContentCheck).Assembly.GetTypes()
        .Where(static type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IContentCheck)))
        .Select(static type => (IContentCheck)Activator.CreateInstance(type)!).Where(wanted)
        .AsParallel().SelectMany(check =>
        {
            var faults = new List<ContentFault>();
            try
            {
                check.Check(_content, faults.Add);
            }
            catch (Exception e)
            {
                _stumbles.Enqueue(ExceptionDispatchInfo.Capture(e));
            }
            return faults;
        }).ToList();

    /// <summary>
    /// Writes bundles, typefaces, icons and licences, unless they lie there already; answers what stands in the way. It may go on beside the rest,
    /// and ends after <see cref="Load"/>.
    /// </summary>
    public IReadOnlyList<ContentFault> Pack(string targetFolder)
    {
        var faults = new List<ContentFault>();
        var output = new OutputFolder(targetFolder);
        var icons = new IconSource(ContentFolder);
        var packedIcons = icons.Pack(faults.Add);
        using (var packed = new MemoryStream())
        {
            packedIcons.Save(packed);
            output.Write("icons.xml", packed.ToArray());
        }
        new PortraitSource(ContentFolder, packedIcons, _tree.Faces, Pictures).Pack(output, faults.Add);
        new ShopPictureSource(ContentFolder, Pictures).Pack(output, faults.Add);
        ContentException.Try(faults.Add, () =>
            output.Write("licenses.txt", Encoding.UTF8.GetBytes(License.Page(new FontSource(ContentFolder).Pack(output).Concat(icons.Licenses())))));
        faults.AddRange(PackBundles(output));
        output.RemoveOthers();
        if (faults.Count == 0)
            output.RememberOrigins();
        return faults;
    }

    internal IReadOnlyList<ContentFault> PackBundles(OutputFolder output)
    {
        var faults = new ConcurrentQueue<ContentFault>();
        ContentException.Try(faults.Enqueue, () =>
            new Packer(ContentFolder, _tree, new BundlePlan(ContentFolder), _allReferences.Task, _content.Texts.Categories, Pictures, output, faults.Enqueue).Pack());
        Pictures.Trim();
        return faults.Distinct().ToList();
    }

    /// <summary>Files are read side by side.</summary>
    private void Report(ContentFault fault)
    {
        lock (_faults)
            _faults.Add(fault);
    }
}
