/*
 * Reads a module's fill, keeps the floating effects of all reached stages alive, and sets turning
 * speed, glow and trails by it. While enabled it sits in two loops: PeriodicUpdate reads the fill,
 * PeriodicLateUpdate brings the display in line with it, and both wait until LoadBundles is done.
 * A harvest request enters through DoCollectionEffect, which plays the burst and starts the
 * flight; the burst's animation then calls EffectFinished. The state decides whether the holder of
 * the effects is shown.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>
/// Shows how full a producer's store is: the fuller, the more floats around the module, the faster that turns, and the brighter the module
/// glows. What is collected flies to the resources on the HUD.
/// </summary>
public partial class ResourceCollectionRenderer : Behaviour, IPeriodic, IPeriodicLate
{
    const float SecondsToGiveWay = 0.4f;

    /// <summary>Too small to be seen.</summary>
    const float Gone = 0.001f;

    static readonly int BrightnessId = NameHash.Of("_scriptbrightness");

    /// <summary>Lowest fill first.</summary>
    [Stored] ResourceCollectionPersistentEffect[] PersistentEffects = [];

    /// <summary>Where what has flown arrives.</summary>
    [Stored] AssetBundleResource CollectionEffectReachedObjectResource = new();

    // Degrees a second around each axis, when the store is empty and when it is full.
    [Stored] Vector3 PersistentEffectRotationMinSpeed;
    [Stored] Vector3 PersistentEffectRotationMaxSpeed = Vector3.One;

    // How much the lights of the module shine.
    [Stored] float MinGlowIntensity = 0.2f;
    [Stored] float MaxGlowIntensity = 1;

    // Seconds that trails stay.
    [Stored] float MinTrailTime = 0.5f;
    [Stored] float MaxTrailTime = 1;

    /// <summary>Shown while there is something to collect.</summary>
    [Stored] SceneObject _vfxHolder;

    readonly List<Renderer> _allRenderers = [];
    /// <summary>
    /// Runs parallel to PersistentEffects: entry i is the floating object of stage i, or null while
    /// that stage is not shown.
    /// </summary>
    SceneObject?[] _currentEffectInstances = [];
    ModuleVisualData Module => Above(ref field);

    /// <summary>What floats here would hang before the eyes of whoever looks at another module from close by.</summary>
    bool GivesWay => SectionManager.Current == SectionID.Starbase_ModuleDetails && Module.ZoomCameraFrame is not { FrameProviderInUse: true };

    Dice _dice;
    State _state;
    bool _bundlesLoaded;
    /// <summary>
    /// Set whenever something is instantiated, so that the next late update collects the renderers
    /// again, the new ones included.
    /// </summary>
    bool _mustUpdateMaterials = true;
    /// <summary>
    /// The fill last shown, not last read, so small steps add up until they count as a change. It
    /// starts at -1, outside the range of a fill, so that the first pass builds the stages even for
    /// an empty store.
    /// </summary>
    float _currentFillAmount = -1;

    public enum State
    {
        COLLECTABLE,
        PLAYING_EFFECT,
        HIDDEN,
    }

    /// <summary>How full it is, from 0 to 1.</summary>
    public float FillAmount { get; private set; }

    /// <summary>
    /// The amount only has to be above zero to pass the check; nothing else depends on it.
    /// </summary>
    public void RequestedCollectResources() => DoCollectionEffect(100);

    /// <summary>The store as it was before, since the server takes a moment to empty it.</summary>
    public void DoCollectionEffect(int amountCollected)
    {
        if (amountCollected <= 0 || !_bundlesLoaded)
            return;

        UpdateResourceCollectionDisplay();
        // The stages are sorted by fill, so the last match is the highest one reached: with stages
        // at 0.1, 0.5 and 0.9, a fill of 0.6 picks 0.5. Stages without a loaded burst are passed
        // over.
        if (Array.FindLast(PersistentEffects, effect => effect.TimeToSpawn <= FillAmount && effect.CollectionBurstEffectObject != null) is { } stage)
        {
            var burst = InstantiateAndNotify(stage.CollectionBurstEffectObject!, OriginOf(stage));
            if (burst.GetComponent<ResourceCollectionAnimEventHolder>() is { } events)
                events.CollectionEffectFinished = EffectFinished;
            // Ends an earlier flight first, which also empties _flying for the new one.
            StopFlight();
            _flight = StartRoutine(AnimatePersistentEffectsOnCollection(stage));
        }

        SetState(State.PLAYING_EFFECT);
    }

    /// <summary>
    /// Called by the burst's animation through its event holder. The effects stay hidden until the
    /// fill next changes noticeably.
    /// </summary>
    public void EffectFinished() => SetState(State.HIDDEN);

    public void SetState(State state)
    {
        _state = state;
        // PLAYING_EFFECT leaves the holder as it is, so what floats stays in view during the burst
        // and goes when HIDDEN follows.
        if (state != State.PLAYING_EFFECT)
            _vfxHolder.SetActive(state == State.COLLECTABLE);
    }

    public void UpdateResourceCollectionDisplay()
    {
        // Without module data the last fill stays. Alliance modules are asked of another manager
        // than the player's own.
        if (Module.ModuleData is { } module)
            FillAmount = module.IsAllianceModule
                ? AllianceStarbaseManager.Instance.GetModuleNormalizedProductionAmount(module.ModuleID)
                : StarbaseManager.Instance.GetModuleNormalizedProductionAmount(module.ModuleID);
    }

    public void PeriodicUpdate()
    {
        if (_bundlesLoaded)
            UpdateResourceCollectionDisplay();
    }

    public void PeriodicLateUpdate()
    {
        if (!_bundlesLoaded)
            return;

        DoPersistentEffects();
        // Shrinks or grows evenly instead of switching: at 0.02 seconds a frame the scale moves by
        // 0.05, so the whole way takes about 20 frames.
        Transform.LocalScale = new Vector3(Vectors.MoveTowards(Transform.LocalScale.X, GivesWay ? Gone : 1, Clock.SmoothDelta / SecondsToGiveWay));
        UpdateMaterials();
    }

    protected override void OnCreated()
    {
        _dice = new Dice(InstanceId);
        // The sort must come before anything uses the stages, because DoCollectionEffect relies on
        // their order and the instances are matched to them by index.
        Array.Sort(PersistentEffects, static (a, b) => a.TimeToSpawn.CompareTo(b.TimeToSpawn));
        _currentEffectInstances = new SceneObject?[PersistentEffects.Length];
        Module.OnRequestHarvestResources += RequestedCollectResources;
    }

    protected override void OnEnabled()
    {
        ResourceCollectionPeriodicUpdateManager.AddToLoop(this);
        ResourceCollectionPeriodicUpdateManager.AddToLateLoop(this);
        if (!_bundlesLoaded)
            StartRoutine(LoadBundles());
    }

    protected override void OnDisabled()
    {
        ResourceCollectionPeriodicUpdateManager.RemoveFromLoop(this);
        ResourceCollectionPeriodicUpdateManager.RemoveFromLateLoop(this);
        StopFlight();
    }

    IEnumerator LoadBundles()
    {
        var resources = PersistentEffects
            .SelectMany(static effect => new[] { effect.CollectionBurstEffectObjectResource, effect.CollectionEffectObjectResource, effect.ObjectToSpawnResource })
            .Prepend(CollectionEffectReachedObjectResource);
        // Loads one resource after the other and leaves out the empty ones. The flag is set only
        // after the last, so no stage is judged while its template may still be missing.
        foreach (var resource in resources.Where(static resource => !resource.IsEmpty))
            yield return WaitForLoadedResource.LoadAndWait(resource, SceneObject, false);
        _bundlesLoaded = true;
    }

    void DoPersistentEffects()
    {
        if (!Vectors.AreClose(FillAmount, _currentFillAmount))
        {
            for (var i = PersistentEffects.Length - 1; i >= 0; i--)
                ShowStage(i, FillAmount >= PersistentEffects[i].TimeToSpawn);
            _currentFillAmount = FillAmount;
            // A running burst keeps its state whatever the fill does. Otherwise one stage on show
            // is enough to be COLLECTABLE.
            if (_state != State.PLAYING_EFFECT)
                SetState(Array.Exists(_currentEffectInstances, static shown => shown != null) ? State.COLLECTABLE : State.HIDDEN);
        }

        var speed = Vector3.Lerp(PersistentEffectRotationMinSpeed, PersistentEffectRotationMaxSpeed, FillAmount);
        var turn = Turns.FromDegrees(speed * Clock.SmoothDelta);
        for (var i = 0; i < _currentEffectInstances.Length; i++)
        {
            var shown = _currentEffectInstances[i];
            if (shown == null)
                continue;
            // Multiplying from the left turns around the world's axes, from the right around the
            // object's own.
            if (PersistentEffects[i].TurnsInWorld)
                shown!.Transform.Rotation = turn * shown.Transform.Rotation;
            else
                shown!.Transform.LocalRotation *= turn;
        }
    }

    /// <summary>
    /// Can be called again at the same fill without harm: a stage already shown is kept, with its
    /// scale and rotation, and only a missing one is made. Falling below its threshold destroys it.
    /// </summary>
    void ShowStage(int index, bool isReached)
    {
        var stage = PersistentEffects[index];
        if (!isReached)
        {
            if (_currentEffectInstances[index] != null)
                Destroy(_currentEffectInstances[index]);
            _currentEffectInstances[index] = null;
        }
        else if (_currentEffectInstances[index] == null && stage.ObjectToSpawn != null)
        {
            var shown = InstantiateAndNotify(stage.ObjectToSpawn!, OriginOf(stage));
            shown.Transform.LocalPosition = stage.LocalPosition;
            shown.Transform.LocalRotation = Quaternion.Identity;
            shown.Transform.LocalScale = new Vector3(_dice.Range(stage.MinScale, stage.maxScale));
            _currentEffectInstances[index] = shown;
        }
    }

    void UpdateMaterials()
    {
        if (_mustUpdateMaterials)
        {
            _mustUpdateMaterials = false;
            Module.SceneObject.GetComponentsInChildren(_allRenderers, includeInactive: true);
        }

        // With the default limits, a fill of 0.5 gives a glow of 0.6 and trails of 0.75 seconds.
        var glow = float.Lerp(MinGlowIntensity, MaxGlowIntensity, FillAmount);
        foreach (var renderer in _allRenderers)
        {
            // Destroying an effect does not renew the list, so it can still hold renderers that
            // are gone.
            if (renderer == null)
                continue;
            if (renderer is TrailRenderer trail)
                trail.Time = float.Lerp(MinTrailTime, MaxTrailTime, FillAmount);
            // What is made of sparks is drawn together with all others, as long as it has no values of its own.
            if (renderer is not MadeRenderer)
                renderer.Values.SetFloat(BrightnessId, glow);
        }
    }

    Transform OriginOf(ResourceCollectionPersistentEffect stage) => stage.ParentUnder == null ? Transform : stage.ParentUnder!;

    /// <summary>
    /// Effects should be made through here, as a plain Instantiate would leave their renderers out
    /// of the list and without glow or trail times.
    /// </summary>
    SceneObject InstantiateAndNotify(SceneObject template, Transform origin)
    {
        _mustUpdateMaterials = true;
        return Instantiate(template, origin);
    }
}
