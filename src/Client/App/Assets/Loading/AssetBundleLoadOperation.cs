using System;

namespace Vantro.Client.AssetBundles;

/// <summary>Something on its way out of the bundles. A routine can wait for it.</summary>
public abstract class AssetBundleLoadOperation(AssetBundleIndex bundle, AssetBundleIndex[] neededBundles, string assetName) : IWait
{
    float _progress;

    /// <summary>Well or not. Whoever waits for just this asset listens here.</summary>
    public HubEvent<AssetBundleLoadOperation> Completed;

    public AssetBundleIndex AssetBundleIndex { get; } = bundle;
    public string AssetName { get; } = assetName;
    public ushort BundleID => AssetBundleIndex?.ID ?? 0;
    public LoadOperationState State { get; private set; }
    public ResourceLoadPriority Priority { get; internal set; }

    /// <summary>What went wrong, or nothing.</summary>
    public string Error { get; private set; } = "";

    public bool HasError => State == LoadOperationState.Error;

    /// <summary>How much of it is there, from 0 to 1.</summary>
    public float Progress
    {
        get => _progress;
        protected set
        {
            if (value == _progress)
                return;
            _progress = value;
            AssetBundleManager.TellProgress(this);
        }
    }

    bool IWait.KeepWaiting => !IsDone();

    internal AssetBundleIndex[] NeededBundles => neededBundles;
    internal bool IsReadyToStart => Array.TrueForAll(neededBundles, needed => needed.LoadedInMemory);
    internal AssetBundleIndex? FailedBundle => Array.Find(neededBundles, needed => needed.HasFailedLoad && !needed.LoadedInMemory);

    public bool IsDone() => State is LoadOperationState.Ready or LoadOperationState.Error;

    public abstract EngineObject? GetAsset();

    /// <param name="instanceId">0 for the main asset, else the place among all that have the name.</param>
    public abstract EngineObject? GetAsset(int instanceId);

    internal void Start()
    {
        State = LoadOperationState.Loading;
        OnStart();
    }

    /// <summary>Goes on, until it is done.</summary>
    internal abstract void Update();

    internal void TellCompleted() => Completed.Raise(this);

    internal void Fail(string error) => (Error, State) = (error, LoadOperationState.Error);

    protected abstract void OnStart();

    protected void Finish()
    {
        Progress = 1;
        State = LoadOperationState.Ready;
    }
}
