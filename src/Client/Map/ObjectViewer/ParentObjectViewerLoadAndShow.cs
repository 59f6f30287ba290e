/*
 * Turns the interaction states from UIEvents into an open, changed or closed object viewer.
 * UIStateChanged maps the state to a panel type and starts a routine that loads the screen or
 * leaves a frame empty; both ways end in ActivateNewDisplay, which drops the result if the choice
 * has changed meanwhile. The active panel, its POI and the running routine are shared by these
 * steps and have to change together. SetContext has to come first, since states are ignored
 * without a context. The static IsOpen changes only through Tell, which raises ToggledEvent.
 */
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>Opens the object viewer with the panel for what was tapped, and closes it when the choice is gone. The last tap counts.</summary>
public class ParentObjectViewerLoadAndShow : LoadAndShowUI<NavigationInteractionUIContext>
{
    /// <summary>Explains three targets that can only be beaten at once.</summary>
    [Stored] SlideShowDialogContext _mtaSlideShowDialogContext;

    ObjectViewerBaseWidget? _activeViewer;
    /// <summary>
    /// The point whose panel is up, used to ignore a repeated choice. Null lets the next choice
    /// through whatever it is.
    /// </summary>
    POI? _activePOI;
    /// <summary>
    /// Keeps the closing panel until the canvas has gone, because _activeViewer is cleared earlier.
    /// </summary>
    ObjectViewerBaseWidget? _viewerToResetOnClose;
    /// <summary>
    /// The routine that is preparing a panel; null when none is waiting.
    /// </summary>
    Routine? _displaying;

    public HubEvent<NavigationInteractionUIContext> OnObjectViewerShow;
    public HubEvent<NavigationInteractionUIContext> OnObjectViewerHide;

    /// <summary>A panel has opened beside the map, or the last one has closed.</summary>
    public static HubEvent ToggledEvent;
    public static new bool IsOpen { get; private set; }

    /// <summary>Null while there is no screen.</summary>
    public ParentObjectViewerViewController? ParentObjectViewerViewController =>
        Controller == null ? null : Controller.GetComponent<ParentObjectViewerViewController>();

    protected override void OnCreated()
    {
        // Removing first keeps the handler registered once, even if it was there already.
        UIEvents.OnInteractionUIStateChange.RemoveCallback(UIStateChanged);
        UIEvents.OnInteractionUIStateChange.Callback += UIStateChanged;
        FleetEvents.PlayerFleetsChangedEvent += PlayerFleetsChangedEventHandler;
    }

    protected override void OnDestroyed()
    {
        UIEvents.OnInteractionUIStateChange.RemoveCallback(UIStateChanged);
        base.OnDestroyed();
        ClearInternalState();
        // IsOpen is static and outlives this object, so it has to be set back here.
        Tell(false);
    }

    public void SetContext(NavigationInteractionUIContext context) => Context = context;

    /// <summary>
    /// False while there is no screen.
    /// </summary>
    public bool IsPointOnCanvas(Vector2 point) => ParentObjectViewerViewController is var screen && screen != null && screen.IsPointOnCanvas(point);

    /// <summary>Serves whoever has set the HUD while a panel may be open.</summary>
    public void RestoreHUDState()
    {
        if (_activeViewer != null && IsShownOrShowing)
            ParentObjectViewerViewController.OrNull()?.ActivateViewerHUDState(true);
    }

    /// <summary>
    /// The controller exists only from here on, so this can't be done in OnCreated.
    /// </summary>
    protected override void OnCanvasControllerSpawned() => Controller.DidHideEvent += DidHideCanvasEventHandler;

    /// <summary>
    /// Three kinds of answer: a panel type opens that panel, null closes what is open, and INVALID
    /// changes nothing. TapLocationPlanningPath gives INVALID, which isn't null and so doesn't
    /// close, but then fails IsInteractionValid.
    /// </summary>
    static ObjectViewerType? ViewerFor(InputInteractionType type) => type switch
    {
        InputInteractionType.TapShowScanEngageEnemyFleet or InputInteractionType.TapShowEngageEnemyNPCFleetInfo => ObjectViewerType.PreScan,
        InputInteractionType.TapShowScanEngageEnemyStarbase or InputInteractionType.TapPlayerStarbase => ObjectViewerType.PreScanStarbase,
        InputInteractionType.TapGalaxyStar => ObjectViewerType.StarNode,
        InputInteractionType.TapPlanetMoveStarbase => ObjectViewerType.PlayerBaseContainer,
        InputInteractionType.TapPlanetWithMissions => ObjectViewerType.Missions,
        InputInteractionType.TapPlanetWithMining => ObjectViewerType.Mining,
        InputInteractionType.TapPlanetWithTerritoryEmbassy => ObjectViewerType.TerritoryEmbassy,
        InputInteractionType.TapArmadaLocation => ObjectViewerType.Armada,
        InputInteractionType.TapCelestialObject => ObjectViewerType.Celestial,
        InputInteractionType.TapAllianceStarbase => ObjectViewerType.AllianceStarbase,
        InputInteractionType.TapWaveDefenseSystem => ObjectViewerType.WaveDefense,
        InputInteractionType.TapWaveDefenseCentralEntity => ObjectViewerType.WaveDefenseCentralEntity,
        // What is shown stays.
        InputInteractionType.TapLocationPlanningPath or InputInteractionType.TapLocationScanLoading or InputInteractionType.TapLocationScanLoaded => ObjectViewerType.INVALID,
        _ => null
    };

    void UIStateChanged(POI? poi, InputInteractionType type)
    {
        if (Context == null)
            return;

        if (ViewerFor(type) is not { } viewer)
        {
            StopDisplaying();
            if (IsShownOrShowing)
            {
                HideAndReset();
            }
            else
            {
                // An order was given on a page that lies over the map and its panel.
                _activePOI = null;
                // Hidden at once, since the screen isn't up and there is no animation to see.
                HideActiveViewer(instant: true);
                Tell(false);
            }

            return;
        }

        // Returns before StopDisplaying, so a panel that is being prepared goes on through
        // planning and scanning.
        if (!IsInteractionValid(viewer))
            return;

        StopDisplaying();
        // A closed screen is loaded first, and a panel of the same kind is filled anew in place.
        // Only a change from one kind to another, as from Mining to Missions, takes the way with
        // the empty frame.
        _displaying = StartRoutine(!IsShownOrShowing || IsRedisplayingSameViewer(viewer) ? TriggerActivateNewDisplayAfterLoadAndShow(viewer) : TriggerHideShowWithDelay(viewer));
    }

    /// <summary>Whether the choice is worth showing: the same thing isn't shown anew, unless code chooses it again.</summary>
    bool IsInteractionValid(ObjectViewerType type) =>
        type is > ObjectViewerType.INVALID and <= ObjectViewerType.WaveDefenseCentralEntity && (_activePOI == null || Context.Poi != _activePOI || Context.ReSeltingPreviousPOI);

    bool IsRedisplayingSameViewer(ObjectViewerType type) =>
        ParentObjectViewerViewController is var screen && screen != null && screen.IsSameViewer(type, _activeViewer);

    IEnumerator TriggerActivateNewDisplayAfterLoadAndShow(ObjectViewerType type)
    {
        // Remembered before waiting, because the context can hold another point by the time the
        // screen is up.
        var poi = Context.Poi;
        LoadAndShow(instant: Context.ReSeltingPreviousPOI);
        while (!IsShownOrShowing)
        {
            if (HasFailedLoad)
            {
                Debug.LogError("ParentObjectViewerLoadAndShow - Failed to load!");
                yield break;
            }

            yield return null;
        }

        ActivateNewDisplay(type, poi);
    }

    /// <summary>A frame without any panel, so that the new one comes in as a new one.</summary>
    IEnumerator TriggerHideShowWithDelay(ObjectViewerType type)
    {
        var poi = Context.Poi;
        // Forgotten before the empty frame, so that a tap on the same point during it isn't taken
        // for a repeat.
        _activePOI = null;
        HideActiveViewer(instant: true);
        ParentObjectViewerViewController.OrNull()?.TriggerInstantHide();
        yield return null;

        ActivateNewDisplay(type, poi);
    }

    void ActivateNewDisplay(ObjectViewerType type, POI? poi)
    {
        _displaying = null;
        // Something else was tapped meanwhile, and has its panel once the way there is planned.
        if (Context.Poi != poi)
            return;

        // A panel of the same kind stays and is only given the new content.
        if (_activeViewer != null && !IsRedisplayingSameViewer(type))
            HideActiveViewer(instant: true);
        OnObjectViewerShow.Raise(Context);
        _activePOI = Context.Poi;
        _activeViewer = ParentObjectViewerViewController.OrNull()?.DisplayObjectViewerOfType(type);
        // Counts for one display only; left true, it would let repeated choices of the same point
        // through.
        Context.ReSeltingPreviousPOI = false;
        // False if the screen is gone or gave no panel.
        Tell(_activeViewer != null);
        // The slides come up only for a fleet that is marked IsMtaNode, and no more once they have
        // been viewed.
        if (type == ObjectViewerType.PreScan && !_mtaSlideShowDialogContext.IsViewed() && Context.Poi != null && DeploymentManager.Instance.GetDeployedFleet(Context.Poi.ID) is { IsMtaNode: true })
            SectionID.SlideShowDialog.Enter(_mtaSlideShowDialogContext);
    }

    void StopDisplaying()
    {
        // Without this an older routine could still finish after a newer tap or after closing.
        if (_displaying != null)
            StopRoutine(_displaying);
        _displaying = null;
    }

    void HideActiveViewer(bool instant)
    {
        if (_activeViewer == null)
            return;

        var viewer = _activeViewer;
        // Cleared before the calls below, so that code they reach no longer finds this panel
        // active or hides it a second time.
        _activeViewer = null;
        viewer.Hide(instant);
        viewer.ReleaseDataContext();
        OnObjectViewerHide.Raise(Context);
    }

    void HideAndReset()
    {
        Context.ReSeltingPreviousPOI = false;
        _activePOI = null;
        if (ParentObjectViewerViewController is var screen && screen != null)
            screen.ActivateViewerHUDState(false);
        // Has to be stored before HideActiveViewer clears the field; otherwise there would be
        // nothing to reset when the canvas has hidden.
        _viewerToResetOnClose = _activeViewer;
        HideActiveViewer(false);
        Hide();
        Tell(false);
    }

    static void Tell(bool isOpen)
    {
        // Subscribers hear real changes only. The value is set before the event, so they can read
        // IsOpen in their handlers.
        if (IsOpen == isOpen)
            return;

        IsOpen = isOpen;
        ToggledEvent.Raise();
    }

    void DidHideCanvasEventHandler(IVisibilityHandler screen, object? context)
    {
        // Waits for the canvas to be gone, because resetting switches the panel off and would cut
        // its closing animation short.
        if (_viewerToResetOnClose != null)
            _viewerToResetOnClose.ResetVisibilityController();
    }

    void PlayerFleetsChangedEventHandler(List<FleetPlayerData> fleets)
    {
        // Passed on only if the selected fleet is among the changed ones and the panel is really
        // active; other fleets don't affect what it shows.
        if (Context?.Poi != null && _activeViewer != null && _activeViewer.SceneObject.ActiveInHierarchy &&
            LocalPlayer.SelectedFleet is { } selected && fleets.Contains(selected))
            _activeViewer.FleetStateChanged();
    }
}
