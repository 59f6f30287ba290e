/*
 * Spawns a storyboard prefab, has its actors loaded and steers its animator through triggers, with
 * Status recording how far it is. Once assets can be looked up, Status becomes Idle and
 * SpawnAndActivateStoryboard does its work: it starts the load, and a routine waits for the end
 * and resets the storyboard to Ready. StartPlayback works only from there. The listeners on the
 * animator are given this director and are reset together with the storyboard.
 */
#nullable enable
using System.Collections;
using System.Collections.Generic;
using Vantro.Client.Animation;
using Vantro.Client.AssetLookup;
using Vantro.Engine;

namespace Vantro.Client.Cinematic;

/// <summary>
/// Plays a storyboard: a template whose animator tells what happens when. It begins once all actors are there, and each of them is found by its id.
/// </summary>
public class CinematicDirector : Behaviour
{
    const int LogGroup = (int)OrvexLogGroups.Cinematic;

    static readonly int InitTrigger = NameHash.Of("InitTrigger");
    static readonly int StartTrigger = NameHash.Of("StartTrigger");

    /// <summary>
    /// Filled as the storyboard spawns its actors and emptied with it, so an id holds only for the
    /// active storyboard.
    /// </summary>
    readonly Dictionary<int, SceneObject> _actorIndex = [];

    SceneObject? _storyboardPrefab;
    StoryboardBase? _activeStoryboard;
    Animator? _rootAnimator;

    public DirectorStatus Status { get; private set; } = DirectorStatus.Unknown;
    public bool AnimatorIsAssigned => _rootAnimator != null;
    public StoryboardBase? ActiveStoryboard => _activeStoryboard;

    /// <summary>What the storyboard is about.</summary>
    public object? DataContext { get; private set; }

    protected override void OnStarted() => StartRoutine(WaitUntilAssetsCanBeFound());

    /// <param name="dataContext">Null keeps the one before.</param>
    public void BindContext(object? dataContext)
    {
        DataContext = dataContext ?? DataContext;
        // Hands the director over again, which gives a storyboard that is already there the chance
        // to take up the context.
        if (_activeStoryboard != null)
            _activeStoryboard.SetDirector(this);
    }

    /// <summary>One that was played last only wakes up.</summary>
    public void SpawnAndActivateStoryboard(SceneObject? storyboardPrefab)
    {
        // Relies on the order of DirectorStatus: the values before Idle count as not ready.
        if (Status < DirectorStatus.Idle)
        {
            Debug.LogErrorFormat(LogGroup, "[CINEMATIC DIRECTOR] Cannot spawn storyboard: director is not ready yet (current status: {0}).", Status);
            return;
        }

        if (storyboardPrefab == null)
        {
            Debug.LogErrorFormat(LogGroup, "[CINEMATIC DIRECTOR] Cannot spawn storyboard as the reference is null. Is the caller properly loading the resource?");
            return;
        }

        // The same prefab keeps its instance, but still goes through loading and reset below.
        if (_activeStoryboard == null || _storyboardPrefab != storyboardPrefab)
        {
            ClearStoryboard();
            var storyboard = Instantiate(storyboardPrefab, Transform).GetComponent<StoryboardBase>();
            if (storyboard == null)
            {
                Debug.LogErrorFormat(LogGroup,
                    "[CINEMATIC DIRECTOR] Cannot setup storyboard because the passed reference is null. Does the spawned gameobject contain a StoryboardBase-derived component?");
                return;
            }

            (_storyboardPrefab, _activeStoryboard) = (storyboardPrefab, storyboard);
            _rootAnimator = storyboard.GetComponent<Animator>();
            // _rootAnimator has to be set by now, as Receivers is empty without it.
            foreach (var receiver in Receivers)
                receiver.RegisterDirector(this);
            storyboard.SetDirector(this);
        }

        _activeStoryboard.SceneObject.SetActive(true);
        // Set before the routine starts, because that resets the storyboard only if the status is
        // still Loading at the end.
        Status = DirectorStatus.Loading;
        _activeStoryboard.LoadAssets();
        StartRoutine(WaitUntilStoryboardIsLoaded());
    }

    public void StartPlayback()
    {
        // A call during loading is dropped and not made up for later, so the caller has to wait
        // for Ready.
        if (Status != DirectorStatus.Ready)
            return;

        Status = DirectorStatus.Playing;
        _activeStoryboard!.SetCamera();

        // Both triggers may fall into one step: the first moment comes before the start.
        _rootAnimator!.Advance(0);
        _rootAnimator.SetTriggerSafe(StartTrigger);
    }

    /// <summary>
    /// Only sets the trigger; Status and the camera change in ResetStoryboard.
    /// </summary>
    public void StopPlayback() => _rootAnimator.SetTriggerSafe(InitTrigger);

    /// <summary>Back to its first moment.</summary>
    public void ResetStoryboard()
    {
        if (_activeStoryboard == null)
            return;

        _activeStoryboard.ResetStoryboard();
        foreach (var receiver in Receivers)
            receiver.ResetStoryboard();
        // A trigger that no transition has used yet stays set, and could start the storyboard
        // again right after the reset.
        _rootAnimator.ResetTriggerSafe(StartTrigger);
        _rootAnimator.SetTriggerSafe(InitTrigger);
        Status = DirectorStatus.Ready;
    }

    public void DeactivateActiveStoryboard()
    {
        if (_activeStoryboard == null)
            return;

        _activeStoryboard.SceneObject.SetActive(false);
        // Also calls off the reset after a load that is still running, since the waiting routine
        // then finds another status than Loading.
        Status = DirectorStatus.Sleep;
    }

    public void ClearStoryboard()
    {
        if (_activeStoryboard == null)
            return;

        Destroy(_activeStoryboard.SceneObject);
        // Without this, TryGetActor would go on giving actors of the storyboard before, and TryAdd
        // would keep new ones out under the same ids.
        _actorIndex.Clear();
        (_storyboardPrefab, _activeStoryboard, _rootAnimator) = (null, null, null);
        Status = DirectorStatus.Idle;
    }

    public bool TryGetActor(int actorId, out SceneObject? actor) => _actorIndex.TryGetValue(actorId, out actor);

    /// <summary>The first one under an id stays.</summary>
    public void RegisterActor(int actorId, SceneObject actor) => _actorIndex.TryAdd(actorId, actor);

    /// <summary>
    /// An id that isn't registered is ignored. Without destroyInstance the actor leaves the index
    /// but stays in the scene.
    /// </summary>
    public void ClearActor(int actorId, bool destroyInstance)
    {
        if (_actorIndex.Remove(actorId, out var actor) && destroyInstance)
            Destroy(actor);
    }

    List<DirectorCommandReceiver> Receivers => _rootAnimator == null ? [] : _rootAnimator.GetListeners<DirectorCommandReceiver>();

    IEnumerator WaitUntilAssetsCanBeFound()
    {
        Status = DirectorStatus.Uninitialized;
        yield return new WaitForAssetLookup();
        Status = DirectorStatus.Idle;
    }

    /// <summary>The player may have left meanwhile.</summary>
    IEnumerator WaitUntilStoryboardIsLoaded()
    {
        // The storyboard can be cleared during the wait, so each pass checks for null before it
        // asks IsLoading.
        while (_activeStoryboard != null && _activeStoryboard.IsLoading)
            yield return null;
        if (Status == DirectorStatus.Loading)
            ResetStoryboard();
    }
}
