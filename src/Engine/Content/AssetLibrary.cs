using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using Vantro.Engine.Text;

namespace Vantro.Engine.Content;

/// <summary>All open bundles: finds an asset by its id, builds it once and shares it.</summary>
public sealed class AssetLibrary : IAssetSource
{
    /// <summary>Where templates lie whose names serve as elements in every file.</summary>
    public const string SharedTemplates = "templates/";

    /// <summary>Marks the name of an icon where a file wants a sprite: "icon:close".</summary>
    public const string Icon = "icon:";

    private readonly Dictionary<string, (AssetBundle Bundle, AssetEntry Asset)> assets = new(StringComparer.Ordinal);

    /// <summary>The ids of the shared templates, by the elements that include them.</summary>
    private readonly Dictionary<string, string> elements = new(StringComparer.Ordinal);
    private readonly Dictionary<(string Id, Type Type), object?> loaded = [];
    private readonly Lazy<ContentLoader> loader;

    /// <param name="assemblies">Hold the classes that content may name, beside the engine's own.</param>
    public AssetLibrary(params Assembly[] assemblies) => loader = new Lazy<ContentLoader>(() =>
    {
        var made = new ContentLoader(new ContentTypes(assemblies), this, static fault => Log.Error(fault.ToString()));
        MarkupColor.Palette = made.Look.Colors.ToDictionary(static c => c.Key, static c => BinaryPrimitives.ReverseEndianness(c.Value.Packed));
        return made;
    });

    /// <summary>What the running game loads from; null without content.</summary>
    public static AssetLibrary? Current { get; private set; }

    /// <summary>Makes pictures of PNG and JPEG files. Set by who can draw.</summary>
    public static Func<byte[], Texture>? PictureReader { get; set; }

    /// <summary>Makes them without their pixels, which take nearly all of the time; null where nothing is drawn. The reader brings those when a picture is first drawn.</summary>
    public static Func<byte[], Texture>? PictureMeasurer { get; set; }

    public ContentLoader Loader => loader.Value;

    /// <summary>The pictures that are in memory now.</summary>
    public IEnumerable<Texture> LoadedTextures => loaded.Values.OfType<Texture>();

    /// <summary>
    /// Opens what the program can't do without: scenes, shared templates and built-in resources. From then on <see cref="Scenes"/> and
    /// <see cref="PackagedResources"/> find them.
    /// </summary>
    public static AssetLibrary OpenPackage(params Assembly[] assemblies)
    {
        var library = new AssetLibrary(assemblies);
        library.Add(AssetBundle.Open(Path.Combine(AppInfo.PackageFolder, "content", "package.bundle")));
        Scenes.Builder = name => library.Loader.BuildScene("scenes/" + name);
        PackagedResources.Source = (path, type) => library.Load("resources/" + path, type);
        // The loader looks through all classes, which a window can open beside.
        Activity.RunUnseen("the classes of the content", () => _ = library.Loader);
        return Current = library;
    }

    /// <summary>An asset that is open already stays the one that counts.</summary>
    public void Add(AssetBundle bundle)
    {
        if (Current == this)
        {
            _ = Loader;
        }

        foreach (var asset in bundle.Assets)
        {
            assets.TryAdd(asset.Id, (bundle, asset));
            if (asset.Id.StartsWith(SharedTemplates, StringComparison.Ordinal))
            {
                elements[asset.Id[SharedTemplates.Length..]] = asset.Id;
            }
        }
    }

    /// <summary>Forgets the bundle's assets.</summary>
    /// <param name="bundle">May be opened again later.</param>
    /// <param name="destroy">Ends what was made of them; otherwise it lives on where it is in use.</param>
    public void Remove(AssetBundle bundle, bool destroy = false)
    {
        foreach (var asset in bundle.Assets)
        {
            if (!assets.TryGetValue(asset.Id, out var held) || !ReferenceEquals(held.Bundle, bundle))
            {
                continue;
            }

            assets.Remove(asset.Id);
            if (asset.Id.StartsWith(SharedTemplates, StringComparison.Ordinal))
            {
                elements.Remove(asset.Id[SharedTemplates.Length..]);
            }

            var made = Loader.Forget(asset.Id);
            EngineObject.DestroyNow(destroy ? made : null);
        }

        foreach (var (key, asset) in loaded)
        {
            if (!assets.ContainsKey(key.Id) && !key.Id.StartsWith(Icon, StringComparison.Ordinal))
            {
                loaded.Remove(key);
                EngineObject.DestroyNow(destroy ? asset as EngineObject : null);
            }
        }
    }

    /// <summary>Ends a picture before its bundle, with all that was made of it. Whoever asks for it again gets a new one.</summary>
    public void Unload(EngineObject asset)
    {
        var id = loaded.FirstOrDefault(entry => ReferenceEquals(entry.Value, asset)).Key.Id;
        if (id is null || id.StartsWith(Icon, StringComparison.Ordinal))
        {
            return;
        }

        foreach (var (key, made) in loaded)
        {
            if (key.Id == id)
            {
                loaded.Remove(key);
                EngineObject.DestroyNow(made as EngineObject);
            }
        }
    }

    /// <summary>Lists load pictures that nobody scrolls to. Whoever sees one later waits a moment for it.</summary>
    public void ForgetUnseenPictures()
    {
        foreach (var picture in LoadedTextures)
        {
            picture.ForgetUnseen();
        }
    }

    /// <summary>The asset as the wanted type; null when no open bundle has it, or when it is something else.</summary>
    public object? Load(string id, Type type) => assets.TryGetValue(id, out var held) && held.Asset.Kind == AssetKind.Authored
        ? Loader.Load(id, type)
        : LoadPlain(id, type);

    /// <summary>Builds an authored asset before somebody asks for it.</summary>
    public object? Prepare(AssetEntry asset) => TryMake(asset, null) is [var made, ..] ? made : null;

    internal AssetRequest LoadAsync(AssetBundle bundle, string name, Type? type)
    {
        var request = new AssetRequest();
        if (bundle.Find(name) is not { } asset)
        {
            MainThread.Post(() => request.Finish([]));
            return request;
        }

        Add(bundle);
        if (asset.Kind != AssetKind.Picture || loaded.ContainsKey((asset.Id, typeof(Texture))))
        {
            MainThread.Post(() => request.Finish(TryMake(asset, type)));
            return request;
        }

        // Pictures take long, and any thread may read them.
        Activity.Run("picture " + asset.Id, () =>
        {
            try
            {
                var picture = ReadPicture(bundle, asset, PictureReader);
                MainThread.Post(() =>
                {
                    loaded.TryAdd((asset.Id, typeof(Texture)), Named(picture, asset));
                    request.Finish(TryMake(asset, type));
                });
            }
            catch (Exception e)
            {
                Log.Error($"The picture '{asset.Id}' can't be read: {e.Message}");
                MainThread.Post(() => request.Finish([]));
            }
        });
        return request;
    }

    AuthoredFile? IAssetSource.Open(string id) => assets.TryGetValue(id, out var held) && held.Asset.Kind == AssetKind.Authored
        ? AuthoredFile.Read(id, held.Asset.Source, new MemoryStream(held.Bundle.Read(held.Asset)), static fault => Log.Error(fault.ToString()))
        : null;

    IEnumerable<string> IAssetSource.FilesIn(string folder) =>
        assets.Where(a => a.Value.Asset.Kind == AssetKind.Authored && a.Key.StartsWith(folder + '/', StringComparison.Ordinal)).Select(static a => a.Key).Order(StringComparer.Ordinal);

    string? IAssetSource.TemplateOf(string element) => elements.GetValueOrDefault(element);

    object? IAssetSource.Load(string id, Type type) => LoadPlain(id, type);

    /// <summary>Somebody waits for each request, so what can't be read ends it too.</summary>
    private IReadOnlyList<object> TryMake(AssetEntry asset, Type? type)
    {
        try
        {
            return Make(asset, type);
        }
        catch (Exception e)
        {
            Log.Error($"The asset '{asset.Id}' can't be read: {e.Message}");
            return [];
        }
    }

    /// <summary>Most are only drawn, and hold no bytes after that.</summary>
    private static Texture? ReadPicture(AssetBundle bundle, AssetEntry asset, Func<byte[], Texture>? read)
    {
        if (read is null || PictureReader is not { } reader)
        {
            return null;
        }

        var picture = read(bundle.Read(asset));
        picture.Source = () =>
        {
            try
            {
                return reader(bundle.Read(asset)).Data;
            }
            catch (Exception e)
            {
                // The drawing asks for them, and would end with the game.
                Log.Error($"The picture '{asset.Id}' can't be read: {e.Message}");
                return new byte[PixelBits.LengthOf(picture.Format, picture.Width, picture.Height)];
            }
        };
        picture.Apply(release: true);
        return picture;
    }

    private static object? Named(object? made, AssetEntry asset)
    {
        if (made is EngineObject o)
        {
            o.Name = asset.Name;
        }

        return made;
    }

    /// <summary>The asset as the type, or as all that it is.</summary>
    private List<object> Make(AssetEntry asset, Type? type)
    {
        if (type is null && asset.Kind == AssetKind.Authored)
        {
            return Loader.Load(asset.Id) is { } made ? [made] : [];
        }

        Type[] types = type is not null ? [type] : asset.Kind switch
        {
            AssetKind.Picture => [typeof(Texture), typeof(Sprite)],
            AssetKind.Text => [typeof(string)],
            AssetKind.Film => [typeof(VideoClip)],
            _ => [typeof(byte[])],
        };
        return types.Select(t => Load(asset.Id, t)).OfType<object>().ToList();
    }

    private object? LoadPlain(string id, Type type)
    {
        if (loaded.TryGetValue((id, type), out var known))
        {
            return known;
        }

        if (type == typeof(Sprite) && id.StartsWith(Icon, StringComparison.Ordinal))
        {
            return loaded[(id, type)] = new Sprite(id[Icon.Length..]);
        }

        if (!assets.TryGetValue(id, out var held))
        {
            return null;
        }

        var asset = held.Asset;
        object? made = asset.Kind switch
        {
            AssetKind.Text when type == typeof(string) => Encoding.UTF8.GetString(held.Bundle.Read(asset)),
            // The main thread waits, and lists name many that nobody sees.
            AssetKind.Picture when type == typeof(Texture) => ReadPicture(held.Bundle, asset, PictureMeasurer ?? PictureReader),
            AssetKind.Picture when type == typeof(Sprite) => LoadPlain(id, typeof(Texture)) is Texture texture ? new Sprite(texture) : null,
            AssetKind.Film when type == typeof(VideoClip) => new VideoClip(held.Bundle.Read(asset)),
            _ when type == typeof(byte[]) => held.Bundle.Read(asset),
            _ => null,
        };
        return loaded[(id, type)] = Named(made, asset);
    }
}
