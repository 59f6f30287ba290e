using System.Collections;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Starbase;

/// <summary>One module close by, with its screen. Whoever came here from another module goes back to that one first.</summary>
public class ModuleDetailSectionDirector : SectionDirectorLoadAndShow
{
    const int FirstAllianceModule = 1000;

    static readonly SectionID[] NoWayBack = [SectionID.Starbase_ModuleDetails, SectionID.CutsceneVideo];
    static readonly ModuleHistory History = new(forgetsDetours: true);

    [Stored] Transition _cameraTransition;
    [Stored] float _fadeToBlackDuration = 0.3f;
    [Stored] float _blackDuration = 0.1f;

    CachedService<StarbaseService> _starbaseServiceCache;
    CachedService<AllianceStarbaseService> _allianceStarbaseServiceCache;
    ModuleDataContext? _castedContext;
    Routine? _switching;

    protected override bool HasOneScreen => true;

    StarbaseModuleSection ModuleHalf => _castedContext?.ModuleData?.Section ?? StarbaseModuleSection.INTERIOR;
    static StarbaseManager Station => StarbaseManager.Instance;

    /// <summary>Opens a module so that the way back leads to the one that is shown now.</summary>
    public static void RequestSectionChangeToModuleWithHistory(int moduleID)
    {
        if (moduleID >= FirstAllianceModule)
        {
            var station = AllianceStarbaseManager.Instance;
            station.TrySectionChangeToModule(station.GetModuleData(moduleID));
            return;
        }

        if (History.TryEnter(moduleID))
            StarbaseSectionChanger.RequestSectionChangeToModule(moduleID, false);
    }

    /// <returns>False when no module lies behind this one.</returns>
    public static bool RequestSectionChangePopHistory(int myId)
    {
        if (!History.TryGoBack(myId))
            return false;

        StarbaseSectionChanger.RequestSectionChangeToModule(History.CurrentModuleID, false);
        return true;
    }

    public static bool IsLastID(int id) => History.IsLastID(id);

    public static void ClearHistory() => History.Clear();

    /// <summary>Whoever left the game inside a module begins outside of all.</summary>
    protected override void OnStarted()
    {
        base.OnStarted();
        ClearHistory();
    }

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        _castedContext = storage.LastTriggerArgs switch
        {
            ModuleDataContext given => given,
            ModuleData module => new ModuleDataContext(Station, module),
            int id and >= FirstAllianceModule => new ModuleDataContext(AllianceStarbaseManager.Instance, _allianceStarbaseServiceCache.Required.GetModuleData(id)),
            int id => new ModuleDataContext(Station, _starbaseServiceCache.Required.GetModuleData(id)),
            _ => storage.GetState(MySectionId) as ModuleDataContext,
        };
        if (_castedContext == null)
        {
            Debug.LogError("Module Detail Section Director - Local context could not be initialized. ");
            return null;
        }

        storage.SetState(MySectionId, _castedContext);
        _castedContext.OnBackButtonClicked = BackButtonBehavior;
        return _castedContext;
    }

    protected override bool OnPreviousSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_loadAndShow != null && !_loadAndShow.IsShownOrShowing && !_loadAndShow.IsLoaded)
            ShowLoadingScreen(status, TransitionType.DirectorNotDownloaded, TransitionMessagingType.Default);
        return Say(CheckFeedback.Ignore, ref answer);
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (_castedContext != null && Station != null && !Station.SectionReadyForEntering(ModuleHalf))
            ShowLoadingScreen(status, TransitionType.DirectorNotDownloaded, TransitionMessagingType.Default);
        return true;
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        answer = CheckFeedback.NotOk;
        var station = Station;
        if (station == null)
            return false;

        if (_castedContext != null)
        {
            station.LoadAndCreateStarbase(ModuleHalf);
            if (!station.SectionReadyForEntering(ModuleHalf))
                return false;
        }

        return base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // Whoever comes from elsewhere has no module to go back to.
        if (status.PreviousSection != MySectionId && !status.isGoBackStep)
            ClearHistory();
        if (_castedContext?.ModuleData is { } module)
            Approach(module);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // The other half must not appear where the player has gone.
        if (_switching is { IsDone: false } && status.NextSection != MySectionId)
        {
            Hub.Coroutine.StopCoroutine(_switching);
            ScreenManager.FadeCameraToBlack(false, _fadeToBlackDuration, false);
        }

        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    protected override SectionID GoBackBehaviour(SectionStatus status, SectionNavHistory history)
    {
        if (status.CurrentSection != MySectionId)
            return status.CurrentSection;
        if (_castedContext?.ModuleData is { } module && Station != null)
            Station.FocusPanCameraOnModule(module);
        return history.PopToLastThatIsNot(NoWayBack);
    }

    void BackButtonBehavior()
    {
        if (_castedContext?.ModuleData is { } module && !RequestSectionChangePopHistory(module.ModuleID))
            SectionManager.GoBack();
    }

    void Approach(ModuleData module)
    {
        var station = Station;
        if (!station.ModuleVisualDataLookup.TryGetValue(module.ModuleID, out var visual) || visual == null)
        {
            Debug.LogError("StarbaseSectionChanger::TransitionToInteriorModuleView requires StarbaseManager know about the moduleVisualData for the module trying to view");
            return;
        }

        History.CurrentModuleID = module.ModuleID;
        if (visual.ModuleSection != station.CurrentStarbaseModuleSection)
            _switching = SwitchCameraTo(visual.ModuleSection).RunApart();
        if (visual.ZoomCameraFrame == null)
            return;

        station.OnModuleVisualDataUpdatedEvent -= StayWithModule;
        station.OnModuleVisualDataUpdatedEvent += StayWithModule;
        Rig.SetFrameProvider(visual.ZoomCameraFrame!, _cameraTransition, false);
        if (visual.ZoomCameraFrame!.GetComponent<OrbitDriver>() is { } driver)
            driver.IgnoreClicksOnUi = true;
    }

    /// <summary>A module that rises has another model, with a view of its own.</summary>
    void StayWithModule()
    {
        if (Hub.SectionManager.CurrentSection == MySectionId && _castedContext?.ModuleData is { } module
            && Station.ModuleVisualDataLookup.TryGetValue(module.ModuleID, out var visual) && visual.OrNull()?.ZoomCameraFrame is { FrameProviderInUse: false })
            Approach(module);
    }

    IEnumerator SwitchCameraTo(StarbaseModuleSection half)
    {
        ScreenManager.FadeCameraToBlack(true, _fadeToBlackDuration, false);
        yield return _fadeToBlackDuration + _blackDuration;
        if (half == StarbaseModuleSection.EXTERIOR)
            Station.SetExteriorView(false);
        else
            Station.SetInteriorView(false);
        ScreenManager.FadeCameraToBlack(false, _fadeToBlackDuration, false);
    }
}
