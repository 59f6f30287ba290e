/*
 * Shows the viewer panels from a table that gives each ObjectViewerType a prefab.
 * DisplayObjectViewerOfType finds the entry, creates its widget if needed, resets it, binds it to
 * the canvas context and shows it. The reset puts the screen animator into the loading state, and
 * LoadComplete takes it out again; until then the next and previous buttons do nothing. Those
 * buttons do not change the panel themselves but raise a click event for a neighbour in
 * CanvasContext.Stack. In each late update the reticule's place is written to the map camera as
 * its tracking offset.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>
/// The screen of the object viewer: one panel at a time, the way to what else lies at the same place, and the spot beside the panel
/// where the map keeps the thing itself.
/// </summary>
public class ParentObjectViewerViewController : ViewController<NavigationInteractionUIContext>, IActionHandler, IDataContextProvider
{
    /// <summary>
    /// Both values go into the animator's LoadingState integer, and ChangePoiSelection reads it
    /// back, so they must agree with the numbers the animator itself uses.
    /// </summary>
    const int LoadingState = 0;
    const int LoadedState = 1;

    /// <summary>A new kind of thing is a new entry here.</summary>
    [Stored] ObjectViewerSpawnInfo[] _viewers = [];
    [Stored] SceneObject _childCanvasContainer;

    /// <summary>Touches within it move what the panel shows, not the map.</summary>
    [Stored] RectTransform _inputBlocker;
    [Stored] SceneObject _reticulePosition;

    /// <summary>Stand higher on a display that is upright: there the panel of a fleet lies across the lower end of a long one.</summary>
    [Stored] RectTransform[] _raisedUpright = [];
    [Stored] float _riseUpright = 150;
    [Stored] HUDSettings _openHudSettings;
    [Stored] HUDSettings _closedHudSettings;
    /// <summary>
    /// Where one of the optional battle settings is not set, ActivateViewerHUDState leaves the HUD
    /// as it stands.
    /// </summary>
    [Stored(Optional = true)] HUDSettings? _battleViewOpenHudSettings;
    [Stored(Optional = true)] HUDSettings? _battleViewOpenTCHudSettings;
    [Stored(Optional = true)] HUDSettings? _battleViewClosedHudSettings;
    [Stored(Optional = true)] HUDSettings? _battleViewClosedTCHudSettings;
    [Stored] HUDSettings _waveDefenseHUDSettings;
    [Stored] HUDSettings _waveDefenseClosedHUDSettings;
    [Stored] VisibilityController _visibilityController;
    [Stored] GenericButtonWidget _nextPoiButton;
    [Stored] GenericButtonWidget _previousPoiButton;
    [Stored(Optional = true)] CoursePromptPopupWidget? _tollPathPopup;

    /// <summary>
    /// Stays unset until the first panel is prepared, because it is built from the screen animator
    /// in ResetAndInitViewerBaseData.
    /// </summary>
    AnimatorParameterInfo _loadingStateParameter;

    public bool IsShowing => _visibilityController.IsShownOrShowing;

    /// <summary>Where on the screen the chosen thing should be, in shares of it.</summary>
    public Vector3 ReticuleViewportPosition
    {
        get
        {
            // Dividing the centre by the screen size gives shares from 0 to 1 on the screen: a
            // centre of (1440, 540) on 1920 by 1080 becomes (0.75, 0.5).
            var centre = ((RectTransform)_reticulePosition.Transform).ScreenRect.Center / Screen.Size;
            return new Vector3(centre, 0);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _nextPoiButton.SubscribeToOnClick(NextPoiClicked);
        _previousPoiButton.SubscribeToOnClick(PreviousPoiClicked);
    }

    /// <summary>
    /// Sets the offset at once, without waiting for the first late update.
    /// </summary>
    protected override void OnEnabled() => UpdateTrackingOffset();

    protected override void OnLateUpdate()
    {
        // Outside portrait the height goes back to 0, so turning the display undoes the rise.
        var height = ScreenManager.IsInPortraitOrientation ? _riseUpright : 0;
        foreach (var part in _raisedUpright)
        {
            // Writes only on a difference, so parts already in place are not set again in each
            // frame.
            if (part.AnchoredPosition.Y != height)
                part.AnchoredPosition = part.AnchoredPosition with { Y = height };
        }

        // Comes after the parts have moved, so the offset is taken from the layout of this frame.
        UpdateTrackingOffset();
    }

    public bool IsPointOnCanvas(Vector2 point) => _inputBlocker.ContainsScreenPoint(point);

    /// <summary>
    /// A type without an entry gives null here and therefore counts as the same viewer only when
    /// the argument is null too.
    /// </summary>
    public bool IsSameViewer(ObjectViewerType type, ObjectViewerBaseWidget? viewer) => Find(type)?.ObjectViewerBaseWidget == viewer;

    /// <summary>Null for what has no panel, and when the panel finds that there is nothing to show.</summary>
    public ObjectViewerBaseWidget? DisplayObjectViewerOfType(ObjectViewerType type)
    {
        if (Find(type) is not { } info)
        {
            Debug.LogError("Unsupported object viewer type requested, exiting");
            return null;
        }

        UpdatePoiSwitchingButtons();
        var viewer = SpawnViewerIfNecessary(info);
        // Must come before binding and showing: it hands the panel the canvas context, controller
        // and parent.
        ResetAndInitViewerBaseData(viewer);
        viewer.SceneObject.SetActive(true);
        if (_tollPathPopup != null)
            viewer.TollPathPopupWidget = _tollPathPopup;
        viewer.BindDataContext(this, CanvasContext);
        // Asked after binding, so a HideAll set while the panel binds is noticed. The panel is
        // then active and bound, but neither it nor the HUD settings are shown, and the caller
        // gets null.
        if (CanvasContext.InputInteractionType == InputInteractionType.HideAll)
            return null;

        ActivateViewerHUDState(true);
        TriggerShow();
        viewer.Show();
        return viewer;
    }

    /// <summary>What of the HUD goes well with a panel, or without one.</summary>
    public void ActivateViewerHUDState(bool isHUDOpen)
    {
        // The battle view mode decides first; wave defence is asked about only when the mode is
        // neither Normal nor TerritoryCapture, and the plain settings are what remains.
        var settings = NavigationDirector.CurrentBattleViewMode switch
        {
            NavigationDirector.BattleViewMode.Normal => isHUDOpen ? _battleViewOpenHudSettings : _battleViewClosedHudSettings,
            NavigationDirector.BattleViewMode.TerritoryCapture => isHUDOpen ? _battleViewOpenTCHudSettings : _battleViewClosedTCHudSettings,
            _ when WaveDefenseManager.Instance.IsActiveSystemWaveDefense() => isHUDOpen ? _waveDefenseHUDSettings : _waveDefenseClosedHUDSettings,
            _ => isHUDOpen ? _openHudSettings : _closedHudSettings
        };
        if (settings != null)
            settings.SetState();
    }

    public void TriggerShow() => _visibilityController.Show();

    public void TriggerInstantHide() => _visibilityController.Hide(instant: true);

    /// <summary>The panel has its picture.</summary>
    public void LoadComplete() => canvasController.ScreenAnimator.SetParameter(_loadingStateParameter, LoadedState);

    public void UpdatePoiSwitchingButtons()
    {
        // The stack counts the chosen thing too, so it takes two entries before there is anything
        // to switch to.
        var hasOthers = CanvasContext.Stack.Count > 1;
        _nextPoiButton.SceneObject.SetActive(hasOthers);
        _previousPoiButton.SceneObject.SetActive(hasOthers);
    }

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        CanvasContext.Owner.GetGenericActionStatus(target, type, behaviourMask);

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        CanvasContext.Owner.RequestAction(target, type, index, behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour>? callback) =>
        CanvasContext.Owner.RequestAction(target, type, index, costs, behaviourMask, callback);

    /// <summary>
    /// The first entry of a type wins; a second one of the same type would not be reached.
    /// </summary>
    ObjectViewerSpawnInfo? Find(ObjectViewerType type) => Array.Find(_viewers, info => info.Type == type);

    ObjectViewerBaseWidget SpawnViewerIfNecessary(ObjectViewerSpawnInfo info)
    {
        // The widget is kept in its entry, so a later request for the type can use it again.
        if (!info.IsSpawned)
            info.ObjectViewerBaseWidget = Instantiate(info.ViewerPrefab, _childCanvasContainer.Transform).GetComponent<ObjectViewerBaseWidget>()!;
        return info.ObjectViewerBaseWidget;
    }

    void ResetAndInitViewerBaseData(ObjectViewerBaseWidget viewer)
    {
        var animator = canvasController.ScreenAnimator;
        // Releases before the new context is assigned. The argument is false only when
        // ReSeltingPreviousPOI is set.
        viewer.ReleaseResources(!CanvasContext.ReSeltingPreviousPOI);
        viewer.SetCanvasAnimator(animator);
        viewer.CanvasContext = CanvasContext;
        viewer.CanvasController = canvasController;
        viewer.Parent = this;
        if (!_loadingStateParameter.IsPresent)
            _loadingStateParameter = new AnimatorParameterInfo(animator, "LoadingState");
        // Back to loading for each display, which blocks the switching buttons until LoadComplete.
        animator.SetParameter(_loadingStateParameter, LoadingState);
    }

    void NextPoiClicked() => ChangePoiSelection(1);

    void PreviousPoiClicked() => ChangePoiSelection(-1);

    /// <summary>Leads round through what lies at the same place now.</summary>
    void ChangePoiSelection(int change)
    {
        var context = CanvasContext;
        // A click while the panel still loads is dropped.
        if (canvasController.ScreenAnimator.GetInteger(_loadingStateParameter.ParameterNameHash) != LoadedState)
            return;

        // In the middle of showing or hiding there is no step to a neighbour; the interaction is
        // set to HideAll instead.
        if (_visibilityController.IsInTransition)
        {
            context.SetInputInteractionType(InputInteractionType.HideAll);
            return;
        }

        // Adding the count before the remainder keeps the index from going negative. With three
        // entries, back from 0 gives (0 - 1 + 3) % 3 = 2, and on from 2 gives (2 + 1 + 3) % 3 = 0.
        // If the stack has shrunk to one since the buttons appeared, they are only refreshed,
        // which hides them.
        var stack = context.Stack;
        if (stack.Count > 1)
            InputEvents.OnPOISingleClick.Raise(stack[(stack.IndexOf(context.Poi!) + change + stack.Count) % stack.Count]);
        else
            UpdatePoiSwitchingButtons();
    }

    /// <summary>The map keeps the chosen thing beside the panel, however that lies.</summary>
    void UpdateTrackingOffset()
    {
        // Manager, animator and camera are each tested, since this runs in every late update and
        // has to pass quietly while one of them is absent.
        if (NavigationSectionManager.Instance is var map && map != null && map.NavigationTransitionAnimator != null && map.NavigationTransitionAnimator.MainPanCam != null)
            map.NavigationTransitionAnimator.MainPanCam.TrackingOffset = ReticuleViewportPosition;
    }
}
