namespace Vantro.Orvex.Combat;

/// <summary>A player's station, and the ships that defend it.</summary>
public class PreScanStationTargetWidget : PreScanTargetWidget
{
    [Stored] DefendingShipStripWidget _defendingShipStrip;

    /// <summary>Stations stay where they are.</summary>
    protected override void ValidateContextData() => CanvasContext.ContextDataState = NavigationInteractionUIContext.DataState.Verified;

    protected override void TargetChanged()
    {
        base.TargetChanged();
        _defendingShipStrip.Present(DataProvider, _battleTargetData);
    }

    /// <summary>All may be away.</summary>
    protected override void ShowStates(BattleTargetData target)
    {
        base.ShowStates(target);
        _defendingShipStrip.SetShown(_defendingShipStrip.HasShips(target));
    }

    protected override void ClearPreScanCourse()
    {
    }

    protected override void ClearContexts()
    {
        base.ClearContexts();
        _defendingShipStrip.Drop();
    }

    protected override void SetupBookmarkWidget()
    {
        if (CanvasContext.Poi == null)
            return;

        var poi = CanvasContext.Poi;
        var place = LocationAt(poi.Address).ToKeep();
        _bookmarkWidget.BindDataContext(DataProvider, poi.InteractableType == InteractableType.AllianceStarbase
            ? new Bookmark(place, BookmarkLocationType.AllianceStarbase, AllianceManager.Instance.GetAllianceProfile(poi.AllianceId))
            : new Bookmark(place, BookmarkLocationType.PlayerStation) { UserProfileId = poi.StringID });
    }
}
