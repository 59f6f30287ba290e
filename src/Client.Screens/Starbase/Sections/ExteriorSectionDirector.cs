/*
 * Brings the camera to the station's exterior. The first activation plays StartAnimation, which
 * holds the game's start view for a moment and then flies to the exterior view; later ones go
 * through the base class's Arrive. Spawner adds two conditions of its own: a loading screen when
 * the system has changed, and a NotOk answer while it loads. Leaving the section stops the
 * opening.
 */
using System.Collections;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Starbase;

/// <summary>The station from space, in front of its own planet. Here the game begins.</summary>
public class ExteriorSectionDirector : StarbaseSectionDirectorBase
{
    [Stored] Transition _startCameraTransition;

    /// <summary>Seconds that the first opening waits.</summary>
    [Stored] float _firstTimeOpeningDelay = 1;

    bool _firstTimeOpening = true;
    Routine? _opening;

    protected override StarbaseModuleSection Half => StarbaseModuleSection.EXTERIOR;
    static StarbaseUniverseSpawner? Spawner => StarbaseUniverseSpawner.Instance;

    protected override bool OnPreviousSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnPreviousSectionExitSleepOrDrop(status, storage, ref answer);
        if (Spawner != null && Spawner.IsSystemChanged(MySectionId))
            ShowLoadingScreen(status, TransitionType.DirectorNotDownloaded, TransitionMessagingType.Default);
        return true;
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isReady = base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);
        // Set after the base call, which writes answer itself and would overwrite it.
        if (Spawner is { IsLoading: true })
            answer = CheckFeedback.NotOk;
        return isReady;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var station = StarbaseManager.Instance;
        if (_firstTimeOpening)
        {
            // Cleared at once, so that a return to this section goes through Arrive even if the
            // opening was cut short.
            _firstTimeOpening = false;
            _opening = StartAnimation(station).RunApart();
        }
        else
        {
            Arrive(status.PreviousSection, station.SetExteriorView, station.GetFrameProviderExterior());
        }

        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    /// <summary>A flight that went on would take the camera away from where the player went.</summary>
    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Hub.Coroutine.StopCoroutine(_opening);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    IEnumerator StartAnimation(StarbaseManager station)
    {
        // No animation here: the start view is set first, and only the second SetFrameProvider
        // below has a transition.
        station.SetExteriorView(false);
        // The session may have begun on the map.
        station.PlaySoundsOf(Half);
        Rig.SetFrameProvider(station.GetGameStartFrameProvider(), false);
        yield return _firstTimeOpeningDelay;
        // The station may have gone during the wait.
        if (station != null)
            Rig.SetFrameProvider(station.GetFrameProviderExterior(), _startCameraTransition, false);
    }
}
