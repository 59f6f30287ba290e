using System.Collections;
using System.Linq;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Alliances;

/// <summary>The common station from space.</summary>
public class AllianceStarbaseManagerSectionDirector : AllianceStationSectionDirector
{
    [Stored] Transition _startCameraTransition;

    /// <summary>Seconds that the first opening waits.</summary>
    [Stored] float _firstTimeOpeningDelay = 0.5f;

    AllianceStarbaseDataContext? _ownContext;
    Routine? _opening;

    static StarbaseManager Station => StarbaseManager.Instance;
    static ICoroutine Routines => Hub.Coroutine;

    protected override object InitializeLocalContext(SectionStorage storage) => _ownContext = Manager.GetASBManagerContext();

    protected override void Preload(SectionStatus status, SectionStorage storage)
    {
        if (Station != null)
            Station.FloatyWidgetPopulator.Setup();
        base.Preload(status, storage);
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer))
            return false;

        var signs = Station.FloatyWidgetPopulator;
        signs.Setup();
        if (signs.IsPoolsReady())
            return true;
        answer = CheckFeedback.NotOk;
        return false;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        AllianceStarbaseBuildSectionDirector.ClearHistory();
        if (Manager.IsFirstTimeViewingModules() && Manager.Stage != null)
            _opening = Routines.StartCoroutine(Arrive(Manager.Stage));
        else if (Manager.Stage != null)
            Rig.SetFrameProvider(Manager.Stage.UserView, StarbaseManager.IsStarbaseUsingSection(status.PreviousSection) ? _cameraTransition : null, false);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    /// <summary>A flight that went on would take the camera away from where the player went.</summary>
    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Routines.StopCoroutine(_opening);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    /// <summary>The next section shows the same station.</summary>
    protected override bool OnSectionExitIdle(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Routines.StopCoroutine(_opening);
        if (_loadAndShow != null)
        {
            _loadAndShow.Hide();
            if (_loadAndShow.Controller != null)
                _loadAndShow.Controller.ShouldDestroyOnHide = false;
        }

        return base.OnSectionExitIdle(status, storage, ref answer);
    }

    protected override void UpdateResourceBar()
    {
        if (Manager.GetAllianceStarbaseConfig() is { } config)
            ShowHeld(config.StarbaseResourceIds.Select(static id => (long)id), _ownContext!.UpdateResourceList);
        else
            Debug.LogError("AllianceStarbaseConfig data is null");
    }

    IEnumerator Arrive(AllianceStarbaseStage stage)
    {
        Rig.SetFrameProvider(stage.ArrivalView, false);
        yield return _firstTimeOpeningDelay;
        if (stage != null)
            Rig.SetFrameProvider(stage.UserView, _startCameraTransition, false);
    }
}
