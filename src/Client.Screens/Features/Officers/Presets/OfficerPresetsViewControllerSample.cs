using System.Linq;

namespace Vantro.Orvex.OfficerPresets;

/// <summary>The whole Karsk Guard on one ship.</summary>
public sealed class OfficerPresetsViewControllerSample : ScreenSample
{
    static readonly long[] Guard = [266002632, 2042878830, 1312538666, 871947321, 1662190362, 1792545167, 564474845];

    public override object Make()
    {
        var fleet = OrvexApp.Service<FleetService>().GetAllPlayerFleets().First(static fleet => fleet.HasShip);
        var crew = Guard.Select(id => OrvexApp.Service<OfficerService>().CreateSyntheticOfficer(id, 12, 2, DeployedFleetType.Player, 0)).ToArray();
        return new OfficerPresetsViewContext { BaseFleetPlayerData = fleet, CurrentCrew = crew, IsSaveOptionAvailable = true };
    }
}
