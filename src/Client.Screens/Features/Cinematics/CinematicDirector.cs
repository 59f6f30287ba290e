using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Cinematic;

/// <summary>
/// Plays a storyboard: a template whose animator tells what happens when. It begins once all actors are there, and each of them is found by its id.
/// Whoever opens a section calls <see cref="BindContext"/> and <see cref="SpawnAndActivateStoryboard"/>, waits until <see cref="Status"/> is ready, and
/// then calls <see cref="StartPlayback"/>.
/// </summary>
public class CinematicDirector : Behaviour
{
    const int LogGroup = (int)OrvexLogGroups.Cinematic;

    /// <summary>Seconds to wait for the actors. A slower one comes later.</summary>
    const double MostPatience = 8;

    static readonly int _initTriggerHash = NameHash.Of("InitTrigger");
    static readonly int _startTriggerHash = NameHash.Of("StartTrigger");
    static readonly int _skipTriggerHash = NameHash.Of("SkipTrigger");

    /// <summary>False for what lies in the package and is played before the login.</summary>
    [Stored] bool _needsLogin = true;

    readonly Dictionary<int, ActorInstance> _actorIndex = [];

    SceneObject? _storyboardPrefab;
    StoryboardBase? _activeStoryboard;
    Animator? _rootAnimator;
    DirectorStatus _status = DirectorStatus.Unknown;
    Routine? _waiting;

    /// <summary>Raised after each change of <see cref="Status"/>.</summary>
    public event Action<CinematicDirector>? OnstateChangedEvent;

    /// <param name="AnimatorComponent">None for an actor without movements.</param>
    public sealed record ActorInstance(SceneObject Instance, Animator? AnimatorComponent);

    public bool AnimatorIsAssigned => _rootAnimator != null;
    public StoryboardBase? ActiveStoryboard => _activeStoryboard;

    /// <summary>What the storyboard is about.</summary>
    public object? DataContext { get; private set; }

    public DirectorStatus Status
    {
        get => _status;
        private set
        {
            if (_status == value)
                return;
            _status = value;
            OnstateChangedEvent?.Raise(this);
        }
    }

    protected override void OnStarted() => StartRoutine(WaitUntilAssetsCanBeFound());

    /// <param name="dataContext">Null keeps the one before.</param>
    public void BindContext(object? dataContext)
    {
        DataContext = dataContext ?? DataContext;
        if (_activeStoryboard != null)
            _activeStoryboard.SetDirector(this);
    }

    /// <summary>The storyboard that was played last only wakes up.</summary>
    public void SpawnAndActivateStoryboard(SceneObject? storyboardPrefab)
    {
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

        if ((_activeStoryboard == null || _storyboardPrefab != storyboardPrefab) && !TrySetUp(storyboardPrefab))
            return;

        _activeStoryboard!.SceneObject.SetActive(true);
        Status = DirectorStatus.Loading;
        _activeStoryboard.LoadAssets();
        StopRoutine(_waiting);
        _waiting = StartRoutine(WaitUntilStoryboardIsLoaded());
    }

    /// <summary>Begins, if the storyboard is ready.</summary>
    public void StartPlayback()
    {
        if (Status != DirectorStatus.Ready)
            return;

        _rootAnimator!.Enabled = true;
        SetCamera();

        // Both triggers may fall into one step: the first moment comes before the start.
        _rootAnimator.Advance(0);
        SetTrigger(_startTriggerHash, true);
        Status = DirectorStatus.Playing;
    }

    /// <summary>Stands still at its first moment.</summary>
    public void StopPlayback()
    {
        if (_rootAnimator == null)
            return;

        SetTrigger(_initTriggerHash, true);
        _rootAnimator.Advance(0);
        _rootAnimator.Enabled = false;
    }

    /// <summary>Back to its first moment.</summary>
    public void ResetStoryboard()
    {
        if (_activeStoryboard == null)
            return;

        _rootAnimator!.Enabled = true;
        _activeStoryboard.ResetStoryboard();
        ResetTrigger([_startTriggerHash, _skipTriggerHash]);
        SetTrigger(_initTriggerHash, true);
        Status = DirectorStatus.Ready;
    }

    /// <summary>Cuts short what the storyboard shows now.</summary>
    public void NextSequence()
    {
        if (_rootAnimator == null)
            return;

        _rootAnimator.Enabled = true;
        SetTrigger(_skipTriggerHash, true);
    }

    public void DeactivateActiveStoryboard()
    {
        if (_activeStoryboard == null)
            return;

        _activeStoryboard.SceneObject.SetActive(false);
        Status = DirectorStatus.Sleep;
    }

    public void ClearStoryboard()
    {
        if (_activeStoryboard == null)
            return;

        Destroy(_activeStoryboard.SceneObject);
        _actorIndex.Clear();
        (_storyboardPrefab, _activeStoryboard, _rootAnimator) = (null, null, null);
        Status = DirectorStatus.Idle;
    }

    public void SetCamera()
    {
        if (_activeStoryboard != null)
            _activeStoryboard.SetCamera();
    }

    public void SetTrigger(int triggerHash) => _rootAnimator.SetTriggerSafe(triggerHash);

    /// <param name="forward">Whether the actors are told, too. Those who don't know the trigger go on as before.</param>
    public void SetTrigger(int triggerHash, bool forward)
    {
        SetTrigger(triggerHash);
        if (!forward)
            return;
        foreach (var animator in ActorAnimators)
            animator.SetTriggerSafe(triggerHash);
    }

    public void ResetTrigger(int triggerHash) => ResetTrigger([triggerHash]);

    public void ResetTrigger(int[] triggerHash)
    {
        foreach (var trigger in triggerHash)
        {
            _rootAnimator.ResetTriggerSafe(trigger);
            foreach (var animator in ActorAnimators)
                animator.ResetTriggerSafe(trigger);
        }
    }

    public bool TryGetActor(int actorId, [NotNullWhen(true)] out ActorInstance? actorAnimatorInstance) =>
        _actorIndex.TryGetValue(Math.Max(actorId, -1), out actorAnimatorInstance) && actorAnimatorInstance.Instance != null;

    /// <summary>The first one under an id stays until it is cleared.</summary>
    public void RegisterActor(int actorId, SceneObject animatorInstance)
    {
        if (TryGetActor(actorId, out _))
            return;

        var animator = animatorInstance.GetComponent<Animator>();
        _actorIndex[actorId] = new ActorInstance(animatorInstance, animator);
        SetupDirectorOnBehaviours(animator);
    }

    public void ClearActor(int actorId, bool destroyInstance)
    {
        if (_actorIndex.Remove(actorId, out var actor) && destroyInstance && actor.Instance != null)
            Destroy(actor.Instance);
    }

    IEnumerable<Animator> ActorAnimators
    {
        get
        {
            foreach (var animator in GetComponentsInChildren<Animator>())
            {
                if (animator != _rootAnimator && animator.IsActiveAndEnabled)
                    yield return animator;
            }
        }
    }

    bool TrySetUp(SceneObject storyboardPrefab)
    {
        ClearStoryboard();
        var storyboard = Instantiate(storyboardPrefab, Transform).GetComponent<StoryboardBase>();
        if (storyboard == null)
        {
            Debug.LogErrorFormat(LogGroup,
                "[CINEMATIC DIRECTOR] Cannot setup storyboard because the passed reference is null. Does the spawned gameobject contain a StoryboardBase-derived component?");
            return false;
        }

        (_storyboardPrefab, _activeStoryboard) = (storyboardPrefab, storyboard);
        _rootAnimator = storyboard.GetComponent<Animator>();
        SetupDirectorOnBehaviours(_rootAnimator);
        storyboard.SetDirector(this);
        return true;
    }

    void SetupDirectorOnBehaviours(Animator? animator)
    {
        if (animator == null)
            return;
        foreach (var receiver in animator.GetListeners<DirectorCommandReceiver>())
            receiver.RegisterDirector(this);
    }

    IEnumerator WaitUntilAssetsCanBeFound()
    {
        Status = DirectorStatus.Uninitialized;
        if (_needsLogin)
            yield return new WaitForAssetLookup();
        Status = DirectorStatus.Idle;
    }

    /// <summary>The player may have left meanwhile.</summary>
    IEnumerator WaitUntilStoryboardIsLoaded()
    {
        var patience = Clock.UnscaledTime + MostPatience;
        while (_activeStoryboard != null && _activeStoryboard.IsLoading && Clock.UnscaledTime < patience)
            yield return null;
        if (Status == DirectorStatus.Loading)
            ResetStoryboard();
    }
}
