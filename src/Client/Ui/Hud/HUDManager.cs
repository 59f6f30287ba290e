using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.HUD;

/// <summary>
/// Decides which screens frame the map and the starbase. An element is seen when all sides agree: the tutorial has unlocked it, the
/// section wants it, and no open panel or screen pushes it away. The loaders of the elements stand beside their features.
/// </summary>
public class HUDManager : MonoSingleton
{
    /// <summary>Centimetres that a finger may slip.</summary>
    const float TapMovement = 20;

    /// <summary>The tag of things that a tap may hit without closing any panel, and the one of all others.</summary>
    public static string IgnoreTouchTag = "IgnoreTouchHudManager";
    public static string Untagged = "";

    [Stored] HUDSettings _defaultSettings;

    /// <summary>News that slide in; no element.</summary>
    [Stored(Optional = true)] GenericLoadAndShowUI? _toastShowAndLoad;

    readonly IHudLoadAndShow?[] _loaders = new IHudLoadAndShow?[HUDElements.Length];
    readonly HudVisibilityController?[] _visibilityControllers = new HudVisibilityController?[HUDElements.Length];
    readonly PanelState[] _panelStateMapping = new PanelState[HUDElements.Length];
    readonly List<int> _changedPanelStates = new();
    readonly HashSet<HudStateController> _screensOver = new();
    readonly ElementContextRegistry _elementContextRegistry = new();

    HUDElementsMask _unlockConfiguration = HUDElementsMask.All;
    HUDElementsMask _previousUnlockConfiguration = HUDElementsMask.All;
    HUDElementsMask _baseConfiguration;
    HUDElementsMask _targetConfiguration = HUDElementsMask.All;
    HUDElementsMask _currentConfiguration;
    [AllowNull] TapRecognizer _tap;
    HudVisibilityController? _hitVisibilityController;
    bool _initialized;

    public bool Initialized => _initialized;

    /// <summary>What the section wants. Whoever hides the whole HUD sets 0 and later this again.</summary>
    public HUDElementsMask BaseConfiguration => _baseConfiguration;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Hub.HudManager != null)
        {
            Debug.LogError("Unable to register HUDManager - one is already registered");
            return;
        }

        Hub.HudManager = this;
        _tap = new TapRecognizer(float.PositiveInfinity, TapMovement);
        _tap.AddValidator(HitActiveHUDElement);
        _tap.Recognized += OnTap;
    }

    protected override void OnEnabled()
    {
        if (_tap != null)
            Gestures.Add(_tap);
    }

    protected override void OnDisabled()
    {
        if (_tap != null)
            Gestures.Remove(_tap);
    }

    protected override void OnDestroyed()
    {
        if (Hub.HudManager == this)
            Hub.HudManager = null;
        LifecycleManagerEvents.LifecycleUpdatedEvent -= _elementContextRegistry.LifecycleUpdatedEventHandler;
    }

    /// <summary>When the player's station is there.</summary>
    public void Initialize()
    {
        if (_toastShowAndLoad != null)
            _toastShowAndLoad.LoadAndShow();
        _initialized = true;
        Gestures.Add(_tap);
        foreach (var loader in Scenes.FindAll<IHudLoadAndShow>(true))
            _loaders[loader.Element] = loader;
        System.Array.Fill(_panelStateMapping, PanelState.Collapsed);
        LifecycleManagerEvents.LifecycleUpdatedEvent += _elementContextRegistry.LifecycleUpdatedEventHandler;
        Clear();
        SetUnlockState(TutorialManager.OpenHud);
        DebugForceInitialMode();
    }

    public void DebugForceInitialMode() => _defaultSettings.SetState();

    public void SetUnlockState(HUDElementsMask unlockMask)
    {
        (_previousUnlockConfiguration, _unlockConfiguration) = (_unlockConfiguration, unlockMask);
        RefreshVisibility();
        HUDEvents.UnlockStateChangedEvent.Raise();
    }

    public void RestorePreviousUnlockState() => SetUnlockState(_previousUnlockConfiguration);

    public void SetElementsState(HUDElementsMask visibleMask)
    {
        _baseConfiguration = visibleMask;
        RefreshVisibility();
    }

    /// <summary>Keeps the state until a panel opens or closes.</summary>
    public void SetTargetState(HUDElementsMask targetMask)
    {
        _targetConfiguration = targetMask;
        RefreshVisibility();
    }

    public void ClearTargetState() => SetTargetState(HUDElementsMask.All);

    /// <summary>Makes room until <see cref="TakeRoomBackFrom"/>, whatever section comes meanwhile.</summary>
    public void MakeRoomFor(HudStateController screen)
    {
        if (_screensOver.Add(screen))
            RefreshVisibility();
    }

    public void TakeRoomBackFrom(HudStateController screen)
    {
        if (_screensOver.Remove(screen))
            RefreshVisibility();
    }

    public void SetPanelState(HUDElements element, PanelState state) => SetPanelsState(new HUDPanelsState(element, state));

    /// <summary>What lies around the panels makes room first, then they open.</summary>
    public void SetPanelsState(HUDPanelsState panelStates)
    {
        if (!_initialized)
            return;

        var target = HUDElementsMask.All;
        for (var i = 0; i < HUDElements.Length; i++)
        {
            var state = panelStates[i];
            if (state != PanelState.Ignore && state != _panelStateMapping[i])
            {
                _panelStateMapping[i] = state;
                _changedPanelStates.Add(i);
            }

            if (_visibilityControllers[i].OrNull() is { } controller)
                target &= controller.GetVisibleMask(_panelStateMapping[i]);
        }

        SetTargetState(target);
        foreach (var index in _changedPanelStates)
        {
            _visibilityControllers[index].OrNull()?.SetPanelState(_panelStateMapping[index]);
        }

        _changedPanelStates.Clear();
    }

    /// <summary>The player has it, though this section may not want it.</summary>
    public bool IsUnlocked(HUDElements element) => _unlockConfiguration.Contains(element);

    public bool IsPanelVisible(HUDElements element) => _currentConfiguration.Contains(element);

    /// <summary>Null while there is nothing to see of it.</summary>
    public RectTransform? FindBody(HUDElements element) =>
        IsPanelVisible(element) && _visibilityControllers[element] is { Body: { SceneObject.ActiveInHierarchy: true } body } && body.ScreenRect is { Width: > 1, Height: > 1 } ? body : null;

    public PanelState GetPanelState(HUDElements element) => _panelStateMapping[element];

    public void RegisterVisibilityController(HUDElements element, HudVisibilityController? controller)
    {
        _visibilityControllers[element] = controller;
        if (controller == null)
            return;

        // Since the screen was asked for, the player may have gone where it isn't wanted.
        controller.SetPanelState(_panelStateMapping[element]);
        if (_initialized && !_currentConfiguration.Contains(element))
            controller.UpdateVisibilityFromMask(_currentConfiguration, _panelStateMapping[element]);
    }

    /// <summary>A new screen of the element may have taken the place already.</summary>
    public void UnregisterVisibilityController(HUDElements element, HudVisibilityController controller)
    {
        if (ReferenceEquals(_visibilityControllers[element], controller))
            RegisterVisibilityController(element, null);
    }

    public void RegisterContext(HUDElements element, object? context) => _elementContextRegistry.Add(element, context);

    /// <summary>Null for an element that nobody has built.</summary>
    public IHudLoadAndShow? GetLoader(HUDElements element) => element.Value is >= 0 and < HUDElements.Length ? _loaders[element] : null;

    /// <summary>Closes the open panels that a tap elsewhere closes.</summary>
    public void HandleTouch()
    {
        var states = HUDPanelsState.IgnoreAll;
        for (var i = 0; i < HUDElements.Length; i++)
        {
            var controller = _visibilityControllers[i];
            if (controller != null && controller.CollapseOnTouch && controller != _hitVisibilityController)
                states[i] = PanelState.Collapsed;
        }

        SetPanelsState(states);
    }

    public bool HitActiveHUDElement(Touch touch) => HitActiveHUDElement(touch.Position);

    /// <summary>Whether a tap there may close panels; and remembers the one that it hits.</summary>
    public bool HitActiveHUDElement(Vector2 screenPosition)
    {
        _hitVisibilityController = null;
        if (EventSystem.Current == null)
            return false;

        var hits = EventSystem.Current.CachedRaycast(screenPosition);
        foreach (var hit in hits)
        {
            if (hit.Object.Tag == IgnoreTouchTag || !TutorialManager.VerifyAndHandleTutorialItemClicked(hit.Object, false))
                return false;
            if (hit.Object.GetComponent<Graphic>() is { } graphic)
                _hitVisibilityController = graphic.GetComponentInParent<HudVisibilityController>(true);
        }

        return hits.Count > 0 || !TutorialManager.IsBlockingInput;
    }

    void OnTap(TapRecognizer tap)
    {
        if (_initialized)
            HandleTouch();
    }

    void RefreshVisibility()
    {
        _currentConfiguration = _unlockConfiguration & _baseConfiguration & _targetConfiguration;
        foreach (var screen in _screensOver)
            _currentConfiguration &= screen.VisibleElements;

        // What a screen that goes with the session has hidden doesn't come back for its end.
        if (!_initialized || Hub.App.IsReloading)
            return;

        for (var i = 0; i < HUDElements.Length; i++)
        {
            if (_visibilityControllers[i].OrNull() is { } controller)
                controller.UpdateVisibilityFromMask(_currentConfiguration, _panelStateMapping[i]);
            else if (_currentConfiguration.Contains((HUDElements)i))
                _loaders[i]?.LoadAndShow();
        }
    }

    void Clear()
    {
        for (var i = 0; i < HUDElements.Length; i++)
        {
            if (_loaders[i] is not { } loader)
                continue;
            loader.ClearInternalState();
            _visibilityControllers[i] = null;
        }

        _elementContextRegistry.Clear();
    }
}
