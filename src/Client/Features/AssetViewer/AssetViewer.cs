/*
 * Turns requests for pictures into one shared texture, step by step over many frames. LoadImage
 * only queues a promise; OnUpdate moves it to the list in progress, where Step takes it from state
 * to state until it is unloaded or has failed. Display puts the loaded things into the holders of
 * their kinds, and Return takes them out and gives them back to the loader. Active is the promise
 * that occupies the holders, and another is displayed only after Return has cleared it. Until
 * LoadAssetHolder has brought both the stage and the fade material, promises stay in their first
 * state.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.AssetViewer;

/// <summary>
/// Makes pictures of things for screens: a ship, a planet, a mine, before a background. It stands far away from all else and shows one picture at a
/// time, which fades in; the next one waits until it has gone.
/// </summary>
public class AssetViewer : Behaviour
{
    const string Layer = "AssetViewer";
    /// <summary>
    /// Counts different configs, whether in use or not. Should one background and nine ships all be
    /// in use, an eleventh thing gets no container.
    /// </summary>
    const int CacheSize = 10;

    /// <summary>Of a picture for a place that isn't wide, in pixels each way.</summary>
    const int PortraitSize = 512;

    /// <summary>The progress of a second; 1 is the whole way.</summary>
    const float FadeInSpeed = 3;

    static readonly int ProgressId = NameHash.Of("_Progress");

    /// <summary>
    /// LoadImage touches only this queue, so a new request never changes _inProgress while OnUpdate
    /// walks through it.
    /// </summary>
    readonly Queue<AssetViewerPromise> _requested = new();
    readonly List<AssetViewerPromise> _inProgress = new();
    /// <summary>
    /// Filled once by LoadAssetHolder. The holder of kind None shows nothing: its transform is the
    /// storage for models that aren't on display.
    /// </summary>
    readonly Dictionary<AssetViewerObjectType, AssetViewerHolder> _holders = new();
    AssetViewerLoader? _loader;
    TextureProvider? _provider;
    Vector2 _wideSize;
    Material? _transitionMaterial;
    float _transitionProgress;

    ShipHolderProperties ShipStage => _holders[AssetViewerObjectType.Ship].GetComponent<ShipHolderProperties>()!;

    /// <summary>The picture that is shown now.</summary>
    public AssetViewerPromise? Active { get; private set; }

    /// <summary>Requests wait until then.</summary>
    public bool Initialized => _loader != null && _transitionMaterial != null;

    public static AssetViewer CreateAssetViewer()
    {
        var viewer = new SceneObject(nameof(AssetViewer));
        viewer.Transform.SetParent(Hub.HubGameObject.gameObject!.Transform, false);
        return viewer.AddComponent<AssetViewer>();
    }

    /// <summary>
    /// The prefabs are looked up in the asset tables, so loading waits for the session to start.
    /// </summary>
    protected override void OnCreated() => LifecycleManagerEvents.GameSessionStartedEvent += LoadAssetHolder;

    protected override void OnUpdate()
    {
        // One request enters per frame, even before the stage is there; three made at once are
        // taken up over three frames.
        if (_requested.TryDequeue(out var next))
            _inProgress.Add(next);
        if (!Initialized)
            return;

        Fade();
        // Backwards, because Step may remove the promise at i, and the ones still to be visited
        // then keep their places.
        for (var i = _inProgress.Count - 1; i >= 0; i--)
        {
            // The state is read before the step, so that only a promise that has moved on calls
            // Hasten; one that merely waits doesn't.
            var (promise, state) = (_inProgress[i], _inProgress[i].State);
            Step(promise);
            if (promise.State != state)
                Activity.Hasten();
        }
    }

    /// <param name="configs">The thing and what stands behind it.</param>
    /// <returns>Null when nothing is asked for.</returns>
    public AssetViewerPromise? LoadImage(bool immediatelyDisplay, FrameProviderType providerType, AssetViewerConfig[] configs)
    {
        // The pattern catches null as well as an empty array, so a promise has at least one
        // config.
        if (configs is not { Length: > 0 })
        {
            Debug.LogErrorFormat("{0}::0 or invalid configs supplied for this asset load attempt. Aborting.", nameof(AssetViewer));
            return null;
        }

        var promise = new AssetViewerPromise(configs, immediatelyDisplay, providerType);
        _requested.Enqueue(promise);
        return promise;
    }

    public AssetViewerPromise? LoadImage(bool immediatelyDisplay, AssetViewerConfig[] configs) => LoadImage(immediatelyDisplay, FrameProviderType.Narrow, configs);

    /// <summary>
    /// For promises made without immediatelyDisplay: the caller waits for ReadyForDisplay and then
    /// calls this. In any other state it only logs, and the promise stays as it was.
    /// </summary>
    public void ShowImage(AssetViewerPromise promise) => Advance(promise, AssetViewerPromiseState.ReadyForDisplay, AssetViewerPromiseState.RequestDisplay);

    public void Cancel(AssetViewerPromise promise) => Advance(promise, AssetViewerPromiseState.Displaying, AssetViewerPromiseState.RequestUnload);

    static void Advance(AssetViewerPromise promise, AssetViewerPromiseState wanted, AssetViewerPromiseState next)
    {
        if (promise.State == wanted)
            promise.State = next;
        else
            Debug.LogErrorFormat("Promise not in valid state, got {0} wanted {1}", promise.State, wanted);
    }

    void LoadAssetHolder()
    {
        // Taken off at once, so that a later session doesn't build a second stage.
        LifecycleManagerEvents.GameSessionStartedEvent -= LoadAssetHolder;
        Load<SceneObject>(PrefabIndex.AvailablePrefabs.AssetViewerContainer, template =>
        {
            var stage = Instantiate(template, Transform);
            var layer = Layers.IndexOf(Layer);
            GameObjectUtils.SetLayerRecursive(stage, layer);
            _provider = stage.GetComponentInChildren<TextureProvider>()!;
            // A mask has one bit for each layer: layer 8 gives 256. It must be set before the
            // holders are initialized, since they copy it to their lights.
            _provider.Camera.CullingMask = 1 << layer;
            // Read before Display first overrides the size, and used to restore it after a
            // portrait.
            _wideSize = new Vector2(_provider.Target.Width, _provider.Target.Height);
            foreach (var holder in stage.GetComponentsInChildren<AssetViewerHolder>())
            {
                holder.Initialize(_provider.Camera);
                _holders[holder.Type] = holder;
            }

            // Set last, because Initialized looks at the loader: once it is there, the provider
            // and the holders are there too. The stage and the material may arrive in either
            // order.
            _loader = new AssetViewerLoader(_holders[AssetViewerObjectType.None].Transform, CacheSize);
        });
        Load<Material>(PrefabIndex.AvailablePrefabs.AssetViewerFadeMaterial, material => _transitionMaterial = material);
    }

    /// <summary>
    /// Without a definition nothing is loaded and use isn't called; the viewer then stays
    /// uninitialized and its requests wait.
    /// </summary>
    void Load<T>(PrefabIndex.AvailablePrefabs part, Action<T> use) where T : EngineObject =>
        AssetDefinition.Find<PrefabDefinition>((long)part)?.Resource.GetLoadedResource(this, use, null, SceneObject);

    /// <summary>A picture that can't be seen isn't drawn.</summary>
    void Fade()
    {
        // With 0.1 seconds between frames the progress goes 0.3, 0.6, 0.9 and then stops at 1. As
        // soon as nothing is displayed it falls back to 0, so the next picture fades in from the
        // start.
        _transitionProgress = Active is { State: AssetViewerPromiseState.Displaying } ? Math.Min(1, _transitionProgress + FadeInSpeed * Clock.UnscaledDelta) : 0;
        _transitionMaterial!.Values.SetFloat(ProgressId, _transitionProgress);
        _provider!.PostProcessing = _transitionMaterial;
        _provider.CaptureEveryFrame = _transitionProgress > 0;
    }

    /// <summary>
    /// Moves a promise on by one state at most, so even a cached picture that is displayed
    /// immediately needs six updates from Requested to Displaying. A state whose condition isn't
    /// met matches no case and is tried again in the next frame.
    /// </summary>
    void Step(AssetViewerPromise promise)
    {
        switch (promise.State)
        {
            case AssetViewerPromiseState.Requested:
                _loader!.LoadAll(promise);
                // The same texture for all promises, which is why only one of them can be on
                // display.
                promise.Texture = _provider!.Target;
                // Things without an asset are left out, and the picture fails only when none
                // remains: a ship before an unknown background is shown alone.
                promise.State = Loaded(promise).Any() ? AssetViewerPromiseState.Loading : AssetViewerPromiseState.Failed;
                break;
            // Comes before the polling, as a failed thing would never be counted as there and the
            // promise would wait forever.
            case AssetViewerPromiseState.Loading when Loaded(promise).Any(AssetViewerLoader.IsFailed):
                promise.State = AssetViewerPromiseState.Failed;
                break;
            // Count polls each thing in every frame, where All would stop at the first that isn't
            // there yet.
            case AssetViewerPromiseState.Loading when Loaded(promise).Count(_loader!.PollContainer) == Loaded(promise).Count():
                promise.State = AssetViewerPromiseState.Loaded;
                break;
            case AssetViewerPromiseState.Loaded:
                promise.State = AssetViewerPromiseState.Preparing;
                break;
            case AssetViewerPromiseState.Preparing when Loaded(promise).All(IsComplete):
                foreach (var asset in Loaded(promise))
                    LightActor(asset);
                promise.State = AssetViewerPromiseState.ReadyForDisplay;
                break;
            case AssetViewerPromiseState.ReadyForDisplay when promise.ImmediatelyDisplay:
                ShowImage(promise);
                break;
            case AssetViewerPromiseState.RequestDisplay when Active == null:
                Display(promise);
                break;
            // Only asks the other to go. This promise keeps its state and is displayed in a later
            // frame, when Active is null.
            case AssetViewerPromiseState.RequestDisplay when Active is { State: AssetViewerPromiseState.Displaying } other:
                Cancel(other);
                break;
            case AssetViewerPromiseState.RequestUnload:
                promise.Texture = null;
                // Return runs again in the Unloaded state, but finds no assets then, so no
                // reference is given back twice.
                Return(promise);
                promise.State = AssetViewerPromiseState.Unloaded;
                break;
            case AssetViewerPromiseState.Unloaded or AssetViewerPromiseState.Failed:
                Return(promise);
                _inProgress.Remove(promise);
                break;
        }
    }

    /// <summary>
    /// Load leaves null for a thing it can't provide, and OfType drops it. The sequence is read
    /// anew on each call.
    /// </summary>
    static IEnumerable<AssetViewerPromiseGameObjectContainer> Loaded(AssetViewerPromise promise) => promise.Assets.OfType<AssetViewerPromiseGameObjectContainer>();

    /// <summary>Some models get their finer meshes one after the other. A ship is drawn meanwhile.</summary>
    static bool IsComplete(AssetViewerPromiseGameObjectContainer asset) => asset.Config.Type == AssetViewerObjectType.Ship
        || asset.Object is not SceneObject model || model.GetComponentInChildren<AssetLODStreaming>(includeInactive: true) is not { } streaming || streaming.TargetQualityReached;

    /// <summary>People are lit by the rigs of the place where they will stand.</summary>
    void LightActor(AssetViewerPromiseGameObjectContainer asset)
    {
        if (asset.Config.Type is not (AssetViewerObjectType.Actor or AssetViewerObjectType.AnimatedActor) || asset.Object is not SceneObject model)
            return;

        var actor = model.GetComponentInChildren<ActorCharacter>(includeInactive: true);
        // The error is only logged; the picture goes on without these rigs.
        if (actor == null || !_holders.TryGetValue(asset.Config.Type, out var holder))
        {
            Debug.LogErrorFormat("AssetViewer: PreparePrefab - cannot find actorShading/actorHolderProperties for {0}", model.Name);
            return;
        }

        actor.SetLightingRigs(holder.Rigs);
        actor.ConnectMaterials(false);
    }

    /// <summary>What stands behind comes last, when the camera knows its place.</summary>
    void Display(AssetViewerPromise promise)
    {
        Active = promise;
        ShowResource(promise);
        // Only Portrait gets the square size. Narrow is as large as Wide and differs in the
        // framing that the holder gets.
        _provider!.SetTextureSizeOverride(promise.FrameProviderType == FrameProviderType.Portrait ? new Vector2(PortraitSize) : _wideSize);
        // The sort keeps things of one kind in the order of the configs, and the first model of a
        // holder decides scale and camera.
        foreach (var asset in Loaded(promise).OrderByDescending(static asset => asset.Config.Type))
        {
            if (asset is { Config: StarbaseAssetViewerConfig station, Object: SceneObject model })
                StationModel.Show(model, station.DrydockCount, station.IsShielded);
            // Object isn't null here, since a promise leaves Loading only when each of its things
            // has one.
            if (_holders.TryGetValue(asset.Config.Type, out var holder))
                holder.Attach(asset.Object!, promise.FrameProviderType);
            if (asset is { Config: ShipAssetViewerConfig ship, Object: SceneObject hull })
                ShipStage.Show(hull, ship.FleetDeployedData);
        }

        promise.State = AssetViewerPromiseState.Displaying;
    }

    /// <summary>The rocks around which a mine lies hold what it gives, as on the map. Later they may be part of another picture.</summary>
    static void ShowResource(AssetViewerPromise promise)
    {
        // Two passes, because the mine may come after its planet in the configs.
        RockField? rocks = null;
        foreach (var asset in Loaded(promise))
            if (asset is { Config: UniverseAssetViewerConfig { MineNode: true }, Object: SceneObject mine })
                rocks = mine.GetComponentInChildren<RockField>(includeInactive: true);
        // Runs without a mine too and then passes null, since a cached model may have been beside
        // a mine before.
        foreach (var asset in Loaded(promise))
            if (asset is { Config: UniverseAssetViewerConfig { MineNode: false }, Object: SceneObject model })
                model.GetComponentsInChildren<RockField>(includeInactive: true).ForEach(field => field.TakeAfter(rocks));
    }

    void Return(AssetViewerPromise promise)
    {
        foreach (var asset in Loaded(promise))
        {
            if (Active == promise && asset.Config.Type == AssetViewerObjectType.Ship)
                ShipStage.Release();
            // Only the things of the active promise were attached. One that failed or never came
            // to display just gives back its references.
            if (Active == promise && _holders.TryGetValue(asset.Config.Type, out var holder))
                holder.Detach(asset.Object!, _holders[AssetViewerObjectType.None].Transform);
            _loader!.ReturnAsset(asset);
        }

        promise.Assets = [];
        // Lets a promise that waits in RequestDisplay take the stage.
        if (Active == promise)
            Active = null;
    }
}
