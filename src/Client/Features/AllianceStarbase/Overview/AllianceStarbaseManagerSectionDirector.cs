using System.Linq;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Starbase;
using static Vantro.Client.Sections.SectionManager;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Alliances;

/// <summary>The common station from space.</summary>
public class AllianceStarbaseManagerSectionDirector : AllianceStationSectionDirector
{
    AllianceStarbaseDataContext? _ownContext;

    protected override object InitializeLocalContext(SectionStorage storage) => _ownContext = Manager.GetASBManagerContext();

    protected override void Preload(SectionStatus status, SectionStorage storage)
    {
        if (StarbaseManager.Instance != null)
            StarbaseManager.Instance.FloatyWidgetPopulator.Setup();
        base.Preload(status, storage);
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer))
            return false;

        var signs = StarbaseManager.Instance.FloatyWidgetPopulator;
        signs.Setup();
        if (signs.IsPoolsReady())
            return true;
        answer = CheckFeedback.NotOk;
        return false;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        AllianceStarbaseBuildSectionDirector.ClearHistory();
        if (Manager.Stage != null)
            Rig.SetFrameProvider(Manager.Stage.UserView, StarbaseManager.IsStarbaseUsingSection(status.PreviousSection) || status.PreviousSection == SectionID.Alliance_Starbase_Build ? _cameraTransition : null, false);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    /// <summary>The next section shows the same station.</summary>
    protected override bool OnSectionExitIdle(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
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
}
