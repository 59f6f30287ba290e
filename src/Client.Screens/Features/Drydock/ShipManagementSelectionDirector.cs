using System.Collections.Generic;
using static Vantro.Client.Core.FilterPredicates;
using static Vantro.Client.Core.SortingPredicates;

namespace Vantro.Orvex.ShipManagement;

/// <summary>Leads to the ships that a fleet could fly, the strongest first.</summary>
public class ShipManagementSelectionDirector : SectionDirectorLoadAndShow
{
    /// <summary>The player finds the three orders by this id.</summary>
    [Stored] string _gradeSortId = "_grade";
    [Stored] string _levelSortId = "_level";
    [Stored] string _strengthSortId = "_strength";

    ShipManagementViewContext? _data;

    static StarbaseShipController? StationShip => StarbaseShipController.Instance;

    protected override void OnUpdate()
    {
        if (_data == null)
            return;

        if (_data.FilterAndSortComparer != null)
            _data.FilterAndSortComparer.TriggerUpdatedStateEvent();
        _data.TriggerUpdatedStateEvent();
    }

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        _data = (storage.LastTriggerArgs ?? storage.GetState(MySectionId) ?? storage.GetState(SectionID.ShipManagement_Details)) as ShipManagementViewContext;
        if (_data == null)
        {
            Debug.LogErrorFormat("ShipManagementSelectionDirector – Cannot change over to {0} as the data passed is null or not of type {1}! Returning null.",
                MySectionId, nameof(FleetPlayerData));
            return null;
        }

        _data.FilterAndSortComparer = new SortComparer(GetOptions(), selectFirst: true);
        storage.SetState(MySectionId, _data);
        return _data;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        if (StationShip != null && _data != null)
            StationShip.PreviewShip(_data.CurrentFleet, null);
        return true;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (MyState == State.Active)
        {
            if (StationShip != null)
                StationShip.LeavePreview(false);
            _data = null;
        }

        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    /// <summary>An empty place comes first in each of them.</summary>
    List<SortComparer.ProcessingOption> GetOptions()
    {
        var strength = SortFunction.Generate(_strengthSortId, FleetPlayerDataShipEmptyPredicate, FleetPlayerDataShipStrengthDescendingPredicate, FleetPlayerDataShipHullIndex);
        return
        [
            strength,
            SortFunction.Generate(_gradeSortId, FleetPlayerDataShipEmptyPredicate, FleetPlayerDataShipHullGradeDescendingPredicate,
                FleetPlayerDataShipLevelDescendingPredicate, FleetPlayerDataShipHullIndex),
            SortFunction.Generate(_levelSortId, FleetPlayerDataShipEmptyPredicate, FleetPlayerDataShipLevelDescendingPredicate,
                FleetPlayerDataShipStrengthDescendingPredicate, FleetPlayerDataShipHullIndex),
            Only("_explorer", "Explorer", FleetPlayerDataExplorersOrInvalidOnly),
            Only("_destroyer", "Destroyer", FleetPlayerDataDestroyersOrInvalidOnly),
            Only("_battleship", "Battleship", FleetPlayerDataBattleshipsOrInvalidOnly),
            Only("_survey", "Survey", FleetPlayerDataSurveysOrInvalidOnly)
        ];

        SortComparer.ProcessingOption Only(string id, string icon, System.Predicate<object> filter) => new(id, FilterFunction.Generate(id, filter), strength, icon, false);
    }
}
