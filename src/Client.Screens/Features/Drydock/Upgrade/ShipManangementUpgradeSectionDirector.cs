namespace Vantro.Orvex.ShipManagement;

/// <summary>Leads to the upgrades of a fleet's ship. The way back leads to the same ship.</summary>
public class ShipManangementUpgradeSectionDirector : SectionDirectorLoadAndShow
{
    ShipUpgradeContext? _castContext;

    protected override void OnUpdate() => _castContext?.ImmediatelyFireReactiveEvent();

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var fleet = storage.LastTriggerArgs as FleetPlayerData ?? storage.GetState(MySectionId) as FleetPlayerData;
        if (fleet is not { HasShip: true })
            return null;

        if (_context == null || _castContext == null)
            _castContext = new ShipUpgradeContext(FleetsManager.Instance);
        _castContext.CurrentFleet = fleet;
        return _castContext;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (StarbaseShipController.Instance != null && _castContext?.CurrentFleet is { } fleet)
            StarbaseShipController.Instance.SetShipUpgradeCamera(fleet);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_castContext != null)
            storage.SetState(MySectionId, _castContext.CurrentFleet);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
