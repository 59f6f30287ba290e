using System.Linq;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Alliances;

/// <summary>One module of the common station close by. Whoever came here from another module goes back to that one first.</summary>
public class AllianceStarbaseBuildSectionDirector : AllianceStationSectionDirector
{
    static readonly SectionID[] NoWayBack = [SectionID.Alliance_Starbase_Build, SectionID.SlideShowDialog];
    static readonly ModuleHistory History = new(forgetsDetours: false);

    AllianceStarbaseModuleDataContext? _moduleDataContext;

    /// <summary>Opens a module so that the way back leads to the one that is shown now.</summary>
    public static void RequestSectionChangeToModuleWithHistory(ModuleData moduleData)
    {
        if (History.TryEnter(moduleData.ModuleID))
            AllianceStarbaseManager.RequestSectionChangeToModule(moduleData, false);
    }

    /// <returns>False when no module lies behind this one.</returns>
    public static bool RequestSectionChangePopHistory(int myId)
    {
        if (!History.TryGoBack(myId) || Manager.GetModuleData(History.CurrentModuleID) is not { } module)
            return false;

        AllianceStarbaseManager.RequestSectionChangeToModule(module, false);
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

    /// <summary>Takes the keel, with which everything begins, when no module was named.</summary>
    protected override object InitializeLocalContext(SectionStorage storage)
    {
        _moduleDataContext?.Clear();
        _moduleDataContext = storage.LastTriggerArgs switch
        {
            AllianceStarbaseModuleDataContext given => given,
            ModuleData seen => new AllianceStarbaseModuleDataContext(Manager, seen, LocalPlayer.Alliance),
            _ => Manager.GetBuildASBContext()
        };
        _moduleDataContext.OnBackButtonClicked = GoBack;
        // The context hears of the station only for as long as the page is there.
        storage.SetState(MySectionId, _moduleDataContext.ModuleData);
        return _moduleDataContext;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Manager.IsFirstTimeViewingModules();
        var module = _moduleDataContext?.ModuleData;
        History.CurrentModuleID = module?.ModuleID ?? ModuleHistory.NoModule;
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
            SectionManager.GoBack();
    }
}
