using System.Collections.Generic;
using System.Linq;
using Vantro.Client.CameraController;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.OrvexServer.Models;
using static Vantro.Client.Sections.SectionManager;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Alliances;

/// <summary>One module of the common station close by. Who came here from another module goes back to that one first.</summary>
public class AllianceStarbaseBuildSectionDirector : AllianceStationSectionDirector
{
    const int NoModule = -1;

    /// <summary>Seconds: a second click on a way to another module doesn't count.</summary>
    const double MinTimeBetweenModuleChange = 0.5;

    static readonly SectionID[] NoWayBack = [SectionID.Alliance_Starbase_Build, SectionID.SlideShowDialog];
    static readonly Stack<int> _moduleViewedHistory = new();
    static double _lastModuleEnterTime = double.NegativeInfinity;
    static int _currentModuleID = NoModule;

    AllianceStarbaseModuleDataContext? _moduleDataContext;

    // The clock begins anew with each start of the game.
    static bool IsTooSoon => Clock.Time - _lastModuleEnterTime is >= 0 and < MinTimeBetweenModuleChange;

    /// <summary>Opens a module so that the way back leads to the one that is shown now.</summary>
    public static void RequestSectionChangeToModuleWithHistory(ModuleData moduleData)
    {
        if (IsTooSoon)
            return;

        _lastModuleEnterTime = Clock.Time;
        if (_currentModuleID != NoModule)
            _moduleViewedHistory.Push(_currentModuleID);
        _currentModuleID = moduleData.ModuleID;
        AllianceStarbaseManager.RequestSectionChangeToModule(moduleData, false);
    }

    /// <returns>False when no module lies behind this one.</returns>
    public static bool RequestSectionChangePopHistory(int myId)
    {
        if (IsLastID(myId))
        {
            _currentModuleID = NoModule;
            return false;
        }

        if (IsTooSoon)
            return false;

        _currentModuleID = _moduleViewedHistory.Pop();
        if (Manager.GetModuleData(_currentModuleID) is not { } module)
            return false;
        AllianceStarbaseManager.RequestSectionChangeToModule(module, false);
        return true;
    }

    public static bool IsLastID(int id) => !_moduleViewedHistory.TryPeek(out var last) || last == id;

    public static void ClearHistory()
    {
        _moduleViewedHistory.Clear();
        _currentModuleID = NoModule;
    }

    /// <summary>Without a module that of the keel, with which everything begins.</summary>
    protected override object InitializeLocalContext(SectionStorage storage)
    {
        _moduleDataContext?.Clear();
        _moduleDataContext = storage.LastTriggerArgs as AllianceStarbaseModuleDataContext ?? Manager.GetBuildASBContext();
        _moduleDataContext.OnBackButtonClicked = GoBack;
        storage.SetState(MySectionId, _moduleDataContext);
        return _moduleDataContext;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Manager.IsFirstTimeViewingModules();
        var module = _moduleDataContext?.ModuleData;
        _currentModuleID = module?.ModuleID ?? NoModule;
        if (module != null && Manager.ModuleVisualDataLookup.TryGetValue(module.ModuleID, out var visual) && visual is { ZoomCameraFrame: { } view })
        {
            Rig.SetFrameProvider(view, _cameraTransition, false);
            if (view.GetComponent<OrbitDriver>() is { } driver)
                driver.IgnoreClicksOnUi = true;
        }
        else if (Manager.Stage != null)
        {
            Rig.SetFrameProvider(Manager.Stage.UserView, false);
        }

        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _moduleDataContext?.Clear();
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    protected override SectionID GoBackBehaviour(SectionStatus status, SectionNavHistory history) =>
        status.CurrentSection == MySectionId ? history.PopToLastThatIsNot(NoWayBack) : status.CurrentSection;

    protected override void UpdateResourceBar()
    {
        if (_moduleDataContext is { ModuleData: { } module } context)
            ShowHeld((module.GetActionCost(ActionType.Upgrade) ?? []).Select(static cost => (long)cost.Cost.ID), context.UpdateResourceList);
    }

    void GoBack()
    {
        if (_moduleDataContext?.ModuleData is not { } module || !RequestSectionChangePopHistory(module.ModuleID))
            Hub.SectionManager.TriggerGoBackToLastValidSection(false);
    }
}
