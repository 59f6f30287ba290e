using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The place that an objective of a mission leads to.</summary>
public class MissionIconData : IVisibleLocationData
{
    const long NoFleet = -1;
    const string FleetName = "fleet_common_name_{0}";
    const string FleetNameCategory = "fleet_names";

    readonly IMission _mission;
    readonly IMissionObjective _objective;
    readonly Vector3 _systemPosition;
    readonly Vector3 _galaxyPosition;
    readonly NodeAddress _address;

    public MissionIconData(IMission mission, IMissionObjective objective, long targetSystem, Vector3 systemPosition, Vector3 galaxyPosition)
    {
        (_mission, _objective, _systemPosition, _galaxyPosition, _address) =
            (mission, objective, systemPosition, galaxyPosition, new NodeAddress(targetSystem));
        if (!ValidAssociatedFleet() || MapServices.Fleets?.GetAllPlayerFleets() is not { } fleets)
            return;

        var place = 0;
        foreach (var fleet in fleets)
        {
            if (fleet.ID == FleetId)
            {
                RequiredFleetIdentifier = place;
                RequiredFleet = LocaleUtilities.Localize(new LocaleTextContext(FleetName, FleetNameCategory, [place]), false, false);
                return;
            }

            place++;
        }
    }

    public IMission Mission => _mission;

    /// <summary>The fleet that the mission asks for, by name; empty when any will do.</summary>
    public string RequiredFleet { get; } = "";

    /// <summary>The fleet's place among the player's fleets.</summary>
    public int RequiredFleetIdentifier { get; }

    /// <summary>-1 when any will do.</summary>
    public long FleetId => _mission?.AssignedFleet?.ID ?? NoFleet;
    public long NodeID => _address.NodeID;

    /// <summary>The objective's id.</summary>
    public long ID => _objective.Id;
    public Vector3 GalaxyPosition => _galaxyPosition;
    public Vector3 SystemPosition => _systemPosition;
    public NodeAddress Address => _address;
    public bool Static => true;
    public bool MinorData => false;

    public bool ValidAssociatedFleet() => FleetId != NoFleet;

    public bool Equals(ILocationData? other) => other != null && other.ID == ID;

    public override bool Equals(object? other) => other is ILocationData location && Equals(location);

    public override int GetHashCode() => (int)ID;
}
