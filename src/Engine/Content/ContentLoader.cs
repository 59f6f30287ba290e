using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine.Content;

/// <summary>
/// Makes objects of authored files. The game, the tests and the content check use this same loader; it reports each fault and goes on.
/// </summary>
public sealed class ContentLoader
{
    private readonly Dictionary<string, Template?> templates = [];
    private readonly Dictionary<string, SettingsAsset?> settings = [];
    private readonly Dictionary<string, EngineObject?> drawings = [];
    private readonly HashSet<string> building = [];

    public ContentLoader(ContentTypes types, IAssetSource source, Action<ContentFault> report)
    {
        (Types, Source, Report) = (types, source, report);
        Look = source.Open(Look.Id) is { } file ? Look.Read(file, report) : new Look();
        Values = new ValueReader(Look);
    }

    public Look Look { get; }

    public ContentTypes Types { get; }

    /// <summary>Called for each value that was set, for those who check more than its type.</summary>
    public Action<AuthoredValue>? ValueRead { get; init; }

    /// <summary>Called for each component that a file asks for.</summary>
    public Action<AuthoredComponent>? ComponentMade { get; init; }

    /// <summary>Called with each asset that a file refers to.</summary>
    public Action<AuthoredFile, string>? Referred { get; init; }

    internal IAssetSource Source { get; }

    internal Action<ContentFault> Report { get; }

    internal ValueReader Values { get; }

    /// <summary>The original to copy objects from; null when there is none or when its file can't be read.</summary>
    public SceneObject? LoadTemplate(string id) => FindTemplate(id)?.Root;

    /// <summary>The one shared instance.</summary>
    public SettingsAsset? LoadSettings(string id) => LoadSettings(id, null);

    /// <summary>Anything by its id and the type that it is wanted as.</summary>
    public object? Load(string id, Type type) => Load(id, type, null);

    private SettingsAsset? LoadSettings(string id, AuthoredFile? opened)
    {
        if (!settings.TryGetValue(id, out var asset))
        {
            // Stands there before its fields are read, so that two can refer to each other.
            if ((opened ?? Source.Open(id)) is { } file)
            {
                asset = new ObjectBuilder(this, file).BuildSettings(made => settings[id] = made);
            }

            settings[id] = asset;
        }

        return asset;
    }

    /// <param name="opened">The asset's file, if somebody has read it already: that takes a fifth of the time.</param>
    private object? Load(string id, Type type, AuthoredFile? opened)
    {
        if (type == typeof(SceneObject))
        {
            return FindTemplate(id, opened)?.Root;
        }

        if (type.IsAssignableTo(typeof(Component)) || type.IsInterface)
        {
            return FindTemplate(id, opened)?.Root.GetComponent(type);
        }

        return type.IsAssignableTo(typeof(SettingsAsset))
            ? LoadSettings(id, opened) is { } asset && type.IsInstanceOfType(asset) ? asset : null
            : DrawingReader.Reads(type) && LoadDrawing(id, type, opened) is { } drawing ? drawing : Source.Load(id, type);
    }

    /// <summary>What an authored file describes, whatever that is.</summary>
    internal object? Load(string id) => templates.GetValueOrDefault(id)?.Root ?? (object?)settings.GetValueOrDefault(id)
        ?? (Source.Open(id) is { } file ? Load(id, TypeOf(file), file) : null);

    /// <summary>Builds all that the file describes, lets none of it live, and reports what is wrong.</summary>
    public void Verify(AuthoredFile file)
    {
        if (file.Root.Name == AuthoredFile.SceneElement)
        {
            new ObjectBuilder(this, file).BuildScene();
        }
        else if (DrawingReader.Reads(file.Root))
        {
            LoadDrawing(file.Id, TypeOf(file));
        }
        else if (!IsTemplate(file))
        {
            LoadSettings(file.Id);
        }
        else
        {
            LoadTemplate(file.Id);
        }
    }

    /// <summary>Whether the file describes an object to copy, and not settings or a scene.</summary>
    public bool IsTemplate(AuthoredFile file) => file.Root.Name != AuthoredFile.SceneElement && !DrawingReader.Reads(file.Root)
        && Types.Find(file.Root.Name.LocalName)?.IsSubclassOf(typeof(SettingsAsset)) != true;

    /// <summary>What the file is made into, unless it is a scene.</summary>
    internal Type TypeOf(AuthoredFile file) => IsTemplate(file) ? typeof(SceneObject)
        : file.Root.Name == nameof(Material) ? typeof(Material)
        : file.Root.Name == nameof(Sprite) ? typeof(Sprite) : typeof(SettingsAsset);

    /// <summary>Builds a scene's objects and answers the step that lets them live, in the order in which the file names them.</summary>
    public Action<Scene> BuildScene(string id)
    {
        if (Source.Open(id) is not { } file)
        {
            throw new ArgumentException($"There is no scene '{id}'.", nameof(id));
        }

        var roots = new ObjectBuilder(this, file).BuildScene();
        return scene =>
        {
            foreach (var root in roots)
            {
                root.BecomeInstance(scene);
                scene.AddRoot(root);
            }

            foreach (var behaviour in roots.SelectMany(static r => r.GetComponentsInChildren<Behaviour>(includeInactive: true)))
            {
                Guard.Run(behaviour, Behaviour.Hooks.Loaded);
            }

            roots.ForEach(static r => r.RefreshActive());
        };
    }

    internal Template? FindTemplate(string id, AuthoredFile? opened = null)
    {
        if (templates.TryGetValue(id, out var template))
        {
            return template;
        }

        if ((opened ?? Source.Open(id)) is { } file && building.Add(id))
        {
            template = new ObjectBuilder(this, file).BuildTemplate();
            building.Remove(id);
        }

        return templates[id] = template;
    }

    internal bool IsBuilding(string id) => building.Contains(id);

    /// <summary>Builds the file anew when it is next asked for. Answers what was made of it, if anything.</summary>
    internal EngineObject? Forget(string id) =>
        templates.Remove(id, out var template) && template is not null ? template.Root
        : settings.Remove(id, out var asset) ? asset
        : drawings.Remove(id, out var drawing) ? drawing : null;

    private EngineObject? LoadDrawing(string id, Type type, AuthoredFile? opened = null)
    {
        if (!drawings.TryGetValue(id, out var drawing) && (opened ?? Source.Open(id)) is { } file && DrawingReader.Reads(file.Root))
        {
            drawings[id] = drawing = new DrawingReader(this, file).Read(type, file.Root);
        }

        return type.IsInstanceOfType(drawing) ? drawing : null;
    }
}
