/*
 * Keeps the assets and predicates that hold back the loading screen, and counts them for its
 * progress. An asset leaves the list when its complete or fail event fires, while predicates are
 * polled whenever HasBlockingStreamingAssets is read. WaitUntilStreamingAssetBundlesAreLoaded
 * reads that property until it is false, and ClearStreamingList drops what is left at the start
 * and end of a change. A separate list follows other loads and blocks nothing.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Vantro.Client.SceneManagement;

/// <summary>What must have arrived before the loading screen may go.</summary>
public static class StreamingLoadingScreenManager
{
    static readonly List<AssetBundleResource> BlockingAssetsList = new();
    static readonly List<(Func<bool> IsDone, string Message)> BlockingPredicateList = new();
    static readonly List<AssetBundleResource> AllAssetsList = new();

    public static HubEvent<AssetBundleResource> OnBlockingItemAdded;
    public static HubEvent<AssetBundleResource> OnAllItemAdded;
    public static HubEvent<string> OnPredicateCompleteMessage;

    /// <summary>
    /// The four counters only grow. Forget leaves them alone, so the progress spans all scene
    /// changes and not just the present one.
    /// </summary>
    public static int PredicatesAdded { get; private set; }
    public static int PredicatesCompleted { get; private set; }
    public static int RequiredAssetsAdded { get; private set; }
    public static int RequiredAssetsCompleted { get; private set; }

    /// <summary>Asks the predicates and forgets what was interrupted. Says yes once more after the last thing is done.</summary>
    public static bool HasBlockingStreamingAssets
    {
        get
        {
            // Taken before the clean-up, so a list that is emptied below still answers true this
            // time and false at the next read at the earliest.
            var wasBlocked = BlockingAssetsList.Count > 0;
            // The copy is needed because the loop removes from the list it walks.
            foreach (var res in BlockingAssetsList.Where(res => res.LoadingInterupted).ToList())
            {
                const string place = "StreamingLoadingScreenManager::HasBlockingStreamingAssets - ";
                if (res.HasFailed)
                    Debug.LogErrorFormat(place + "Resource failed to load: {0}", res.ResourcePath);
                Debug.LogErrorFormat(place + "Resource loading was interrupted: {0}", res.ResourcePath);
                BlockingAssetsList.Remove(res);
            }

            // Works on a copy, since entries are removed here and a predicate or a listener may
            // add new ones while it runs.
            foreach (var predicate in BlockingPredicateList.ToList())
            {
                if (!predicate.IsDone())
                    continue;

                OnPredicateCompleteMessage.Raise(predicate.Message);
                PredicatesCompleted++;
                BlockingPredicateList.Remove(predicate);
                wasBlocked = true;
            }

            return wasBlocked || BlockingAssetsList.Count > 0 || BlockingPredicateList.Count > 0;
        }
    }

    public static float BlockingStreamingProgress
    {
        get
        {
            var added = PredicatesAdded + RequiredAssetsAdded;
            // Without the check for 0 the float division would give NaN. Two predicates and two
            // assets added, with one and two of them completed, make 3 / 4 = 0.75. A failed asset
            // isn't counted as completed, so the value can stay below 1 when nothing blocks any
            // more.
            return added == 0 ? 0 : Math.Clamp((float)(PredicatesCompleted + RequiredAssetsCompleted) / added, 0, 1);
        }
    }

    public static void AddBlockingStreamingResource(AssetBundleResource res, bool recordLoadingDetails)
    {
        RequiredAssetsAdded++;
        // Only the blocking handlers are attached here. An asset that is also in AllAssetsList has
        // its own pair there, and each pair is removed by itself.
        Follow(res, OnLoadComplete, OnLoadError);
        BlockingAssetsList.Add(res);
        OnBlockingItemAdded.Raise(res);
    }

    public static void AddBlockingPredicate(Func<bool> predicate) => AddBlockingPredicate(predicate, "");

    public static void AddBlockingPredicate(Func<bool> predicate, string message)
    {
        PredicatesAdded++;
        BlockingPredicateList.Add((predicate, message));
    }

    public static void AddLoadingResource(AssetBundleResource res, bool recordLoadingDetails)
    {
        Follow(res, OnAllLoadComplete, OnAllLoadError);
        AllAssetsList.Add(res);
        OnAllItemAdded.Raise(res);
    }

    public static void RemoveLoadingResource(AssetBundleResource res)
    {
        // Treats the asset as if it had loaded; one that isn't in the list is left alone.
        if (AllAssetsList.Contains(res))
            OnAllLoadComplete(res);
    }

    public static void ClearStreamingList()
    {
        // The paths must be gathered before Forget empties the list. Predicates that are left over
        // are dropped without being logged.
        var left = new StringBuilder();
        foreach (var res in BlockingAssetsList)
            left.Append("AssetBundleResource in BlockingAssetsList \"").Append(res.ResourcePath).AppendLine("\"");

        Forget();
        if (left.Length > 0)
            Debug.LogErrorFormat("StreamingLoadingScreenManager ClearStreamingList() Some assets still in the static list\n{0}", left);
    }

    /// <summary>Waits for nothing any more.</summary>
    internal static void Forget()
    {
        // Handlers come off before the list is cleared, or an asset that arrives late would still
        // raise RequiredAssetsCompleted. AllAssetsList isn't touched.
        BlockingAssetsList.ForEach(static res => Unfollow(res, OnLoadComplete, OnLoadError));
        BlockingAssetsList.Clear();
        BlockingPredicateList.Clear();
    }

    static void OnLoadComplete(AssetBundleResource res)
    {
        RequiredAssetsCompleted++;
        // Success and failure share the clean-up; only success has been counted before it.
        OnLoadError(res, null);
    }

    static void OnLoadError(AssetBundleResource res, string? error)
    {
        Unfollow(res, OnLoadComplete, OnLoadError);
        RemoveAll(BlockingAssetsList, res);
    }

    static void OnAllLoadComplete(AssetBundleResource res) => OnAllLoadError(res, null);

    static void OnAllLoadError(AssetBundleResource res, string? error)
    {
        Unfollow(res, OnAllLoadComplete, OnAllLoadError);
        RemoveAll(AllAssetsList, res);
    }

    static void Follow(AssetBundleResource res, Action<AssetBundleResource> onComplete, Action<AssetBundleResource, string> onError)
    {
        // Taking off a handler that isn't attached does nothing, so an asset added twice still has
        // one subscription and its completion is counted once.
        Unfollow(res, onComplete, onError);
        res.DidCompleteLoadEvent += onComplete;
        res.DidFailLoadEvent += onError;
    }

    static void Unfollow(AssetBundleResource res, Action<AssetBundleResource> onComplete, Action<AssetBundleResource, string> onError)
    {
        res.DidCompleteLoadEvent -= onComplete;
        res.DidFailLoadEvent -= onError;
    }

    /// <summary>References to one asset are equal, whoever holds them.</summary>
    static void RemoveAll(List<AssetBundleResource> list, AssetBundleResource value) =>
        list.RemoveAll(res => res.Guid == value.Guid);
}
