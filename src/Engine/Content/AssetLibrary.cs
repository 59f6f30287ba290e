using System;
using System.Collections.Generic;
using System.IO;
using System.Reflection;
using System.Text;

namespace Vantro.Engine.Content;

/// <summary>All open bundles: finds an asset by its id, builds it once and shares it.</summary>
public sealed class AssetLibrary : IAssetSource
{
    /// <summary>Their names serve as elements in every file.</summary>
    public const string SharedTemplates = "templates/";

    /// <summary>Marks the name of an icon where a file wants a sprite: "icon:close".</summary>
    public const string Icon = "icon:";

    private readonly Dictionary<string, (AssetBundle Bundle, AssetEntry Asset)> assets = new(StringComparer.Ordinal);
    private readonly Dictionary<(string Id, Type Type), object?> loaded = [];
    private readonly ContentTypes types;
    private ContentLoader? loader;

    /// <param name="assemblies">Hold the classes that content may name, beside the engine's own.</param>
    public AssetLibrary(params Assembly[] assemblies) => types = new ContentTypes(assemblies);

    /// <summary>What the running game loads from; null without content.</summary>
    public static AssetLibrary? Current { get; private set; }

    /// <summary>Makes pictures of PNG and JPEG files. Set by who can draw.</summary>
    public static Func<byte[], Texture>? PictureReader { get; set; }

    /// <summary>Made when it is first needed, since the look of the game lies in a bundle.</summary>
    public ContentLoader Loader => loader ??= new ContentLoader(types, this, static fault => Log.Error(fault.ToString()));

    /// <summary>
    /// Opens what the program can't do without: scenes, shared templates and built-in resources. From then on <see cref="Scenes"/> and
    /// <see cref="PackagedResources"/> find them.
    /// </summary>
    public static AssetLibrary OpenPackage(params Assembly[] assemblies)
    {
        var library = new AssetLibrary(assemblies);
        library.Add(AssetBundle.Open(Path.Combine(AppInfo.PackageFolder, "content", "package.bundle")));
        Scenes.Builder = (name, scene) => library.Loader.BuildScene("scenes/" + name, scene);
        PackagedResources.Source = (path, type) => library.Load("resources/" + path, type);
        return Current = library;
    }

    /// <summary>An asset that is open already stays the one that counts.</summary>
    public void Add(AssetBundle bundle)
    {
        foreach (var asset in bundle.Assets)
        {
            assets.TryAdd(asset.Id, (bundle, asset));
        }
    }

    /// <summary>Forgets the bundle's assets. What was made of them lives on until somebody destroys it.</summary>
    public void Remove(AssetBundle bundle)
    {
        foreach (var asset in bundle.Assets)
        {
            if (assets.TryGetValue(asset.Id, out var held) && ReferenceEquals(held.Bundle, bundle))
            {
                assets.Remove(asset.Id);
                loader?.Forget(asset.Id);
            }
        }

        foreach (var key in loaded.Keys)
        {
            if (!assets.ContainsKey(key.Id) && !key.Id.StartsWith(Icon, StringComparison.Ordinal))
            {
                loaded.Remove(key);
            }
        }
    }

    public bool Contains(string id) => assets.ContainsKey(id);

    /// <summary>The asset as the wanted type; null when no open bundle has it, or when it is something else.</summary>
    public object? Load(string id, Type type) => assets.TryGetValue(id, out var held) && held.Asset.Kind == AssetKind.Authored
        ? Loader.Load(id, type)
        : LoadPlain(id, type);

    AuthoredFile? IAssetSource.Open(string id) => assets.TryGetValue(id, out var held) && held.Asset.Kind == AssetKind.Authored
        ? AuthoredFile.Read(id, held.Asset.Source, new MemoryStream(held.Bundle.Read(held.Asset)), static fault => Log.Error(fault.ToString()))
        : null;

    string? IAssetSource.TemplateOf(string element) => assets.ContainsKey(SharedTemplates + element) ? SharedTemplates + element : null;

    object? IAssetSource.Load(string id, Type type) => LoadPlain(id, type);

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
            AssetKind.Picture when type == typeof(Texture) => PictureReader?.Invoke(held.Bundle.Read(asset)),
            AssetKind.Picture when type == typeof(Sprite) => LoadPlain(id, typeof(Texture)) is Texture texture ? new Sprite(texture) : null,
            _ when type == typeof(byte[]) => held.Bundle.Read(asset),
            _ => null,
        };
        if (made is EngineObject o)
        {
            o.Name = asset.Name;
        }

        return loaded[(id, type)] = made;
    }
}
