/*
 * Steps through kinds of assets, the entries of a kind and a module level, and shows the selection
 * as a picture, a ship thumbnail or a live render texture. OnStarted builds the kinds, each with
 * its ids and a function that makes a viewer config from one id. Next and Back move one tracker
 * through Turn, and Show then drops the old image promise and asks for a new one. OnUpdate hands
 * the promise's texture to the panel, and OnDestroyed releases the last promise.
 */
using System;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Shows a developer any thing of the tables as panels picture it.</summary>
public sealed class PictureSheet : Behaviour
{
    const string Ship = "Ship";

    /// <summary>
    /// The tracker holds a place in this array, not a level: place 2 means level 6, and Next from
    /// place 4 goes round to level 1.
    /// </summary>
    static readonly int[] Levels = [1, 3, 6, 10, 15];

    readonly SelectedListIndexTracker _level = new(Levels, 0);

    [Stored] RawImage _picture;

    /// <summary>Shows what moves in its panel.</summary>
    [Stored] RenderTextureWidget _living;

    /// <summary>What lists show of a ship.</summary>
    [Stored] ThumbnailDisplayer _thumbnail;
    [Stored] Label _kindName;
    [Stored] Label _thingName;
    [Stored] Label _levelName;

    Kind[] _kinds = [];
    /// <summary>
    /// Has no list until OnStarted replaces it, so its Index is -1 and Next and Back need OnStarted
    /// to have run.
    /// </summary>
    SelectedListIndexTracker _kind = new(null, 0);
    AssetViewerPromise? _shown;

    protected override void OnStarted()
    {
        // The module function reads the level when Show calls it, so a new level counts without
        // building the kinds again.
        _kinds =
        [
            new Kind("What shall it be?", [], static id => new BackgroundAssetViewerConfig(id)),
            new Kind("Module", IdsOf<ModuleDefinition>(), id => new ModuleAssetViewerConfig(id, Levels[_level.Index])),
            new Kind(Ship, IdsOf<ShipDefinition>(), static id => new ShipAssetViewerConfig(id, null)),
            new Kind("Planet, star or sky", IdsOf<BuildingBlockDefinition>(), static id => new UniverseAssetViewerConfig(id)),
            new Kind("Thing of a system", IdsOf<SystemPropDefinition>(), static id => new SystemPropAssetViewerConfig(id)),
            new Kind("Thing of a mission", IdsOf<MissionPropDefinition>(), static id => new MissionPropAssetViewerConfig(id)),
            new Kind("Person", IdsOf<CharacterDefinition>(), static id => new ActorAssetViewerConfig(id)),
            new Kind("Person who moves", IdsOf<CharacterDefinition>(), static id => new AnimatedActorAssetViewerConfig(id)),
            new Kind("Planet that turns", [], static id => new BackgroundAssetViewerConfig(id)) { Living = new PlanetRenderTextureContext() },
        ];
        _kind = new SelectedListIndexTracker(_kinds, 0);
        Show();
    }

    /// <summary>
    /// Asked each frame because the promise may get its texture only after Show has returned;
    /// without one the picture is switched off.
    /// </summary>
    protected override void OnUpdate() => (_picture.Enabled, _picture.Texture) = (_shown?.Texture != null, _shown?.Texture);

    protected override void OnDestroyed() => Release();

    /// <param name="line">Its name.</param>
    public void Next(string line) => Turn(line, static tracker => tracker.IncrementSelectedIndex());

    /// <inheritdoc cref="Next"/>
    public void Back(string line) => Turn(line, static tracker => tracker.DecrementSelectedIndex());

    void Turn(string line, Action<SelectedListIndexTracker> step)
    {
        step(line switch
        {
            "kind" => _kind,
            "thing" => _kinds[_kind.Index].Thing,
            "level" => _level,
            _ => throw new ArgumentException($"The sheet has no line \"{line}\".", nameof(line))
        });
        Show();
    }

    void Show()
    {
        Release();
        var kind = _kinds[_kind.Index];
        (_kindName.Text, _levelName.Text) = (kind.Name, $"Level {Levels[_level.Index]}");
        // A kind without ids has the place -1, which must not reach Ids, so it shows a dash and
        // Show ends before it loads an image.
        _thingName.Text = kind.Thing.IsValid ? $"{kind.Ids[kind.Thing.Index]}" : "-";
        _thumbnail.ClearSprite(false);
        _living.Present(null, kind.Living);
        if (!kind.Thing.IsValid)
            return;

        if (kind.Name == Ship)
            _thumbnail.SetSpriteResourceId(kind.Ids[kind.Thing.Index]);
        _shown = Hub.AssetViewer.LoadImage(true, [new BackgroundAssetViewerConfig(0), kind.Picture(kind.Ids[kind.Thing.Index])]);
    }

    void Release()
    {
        // A promise whose state is beyond Displaying is only forgotten, not unloaded.
        if (_shown is { State: <= AssetViewerPromiseState.Displaying })
            _shown.Unload();
        _shown = null;
    }

    static long[] IdsOf<T>() where T : AssetDefinition => Hub.AssetBundles.AssetLookup.GetAssetIndexEntries<T>()?.Select(static entry => entry.LongKey).ToArray() ?? [];

    sealed record Kind(string Name, long[] Ids, Func<long, AssetViewerConfig> Picture)
    {
        public RenderTextureContext? Living { get; init; }
        /// <summary>
        /// Belongs to its kind, so coming back to a kind finds the thing that was selected there
        /// before.
        /// </summary>
        public SelectedListIndexTracker Thing { get; } = new(Ids, 0);
    }
}
