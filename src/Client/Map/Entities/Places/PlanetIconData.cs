using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A planet as the map shows it, with what can be done there.</summary>
public class PlanetIconData : IVisibleLocationData
{
    readonly long _planetID;
    readonly Vector3 _systemPosition;
    readonly Vector3 _galaxyPosition;
    readonly NodeAddress _address;
    readonly TreeNode _node;

    public PlanetIconData(NodeAddress address, TreeNode node, Vector3 galaxyPosition, StaticNodeType nodetype)
    {
        (_address, _node, _planetID, _systemPosition, _galaxyPosition) = (address, node, node.ID, node.Coords.ToVec3XZ(), galaxyPosition);
        var attributes = node.ParsedAttributes;
        Name = attributes.TranslationId ?? 0;
        NonInteractive = attributes.NonInteractive;
        Mineable = attributes.Mineable;
        ResourceId = attributes.HarvestingResourceId ?? 0;
        Capturable = attributes.DockingPointType == DockPointType.CAPTURING;
        PVP = attributes.Pvp;
        PlayerContainer = nodetype == StaticNodeType.PlayerContainer;
        TerritoryEmbassy = attributes.TerritoryEmbassy;
        UpdatePlayerContainerSlots();
        PlanetScale = NavigationUtils.PlanetScale(node);
    }

    /// <summary>Names its text; 0 for none.</summary>
    public long Name { get; }
    public bool Missions => _node.ParsedAttributes.MissionsAvailable;
    public bool NonInteractive { get; }
    public bool Mineable { get; }

    /// <summary>What its mines hold; 0 for nothing.</summary>
    public long ResourceId { get; }
    public bool Capturable { get; }
    public bool PVP { get; }

    /// <summary>Stations can stand here.</summary>
    public bool PlayerContainer { get; }
    public bool TerritoryEmbassy { get; }
    public float PlanetScale { get; }
    public int OccupiedPlayerSlotCount { get; private set; }
    public int TotalPlayerSlotCount { get; private set; }
    public TreeNode Node => _node;

    public long ID => _planetID;
    public Vector3 GalaxyPosition => _galaxyPosition;
    public Vector3 SystemPosition => _systemPosition;
    public NodeAddress Address => _address;
    public bool Static => true;
    public bool MinorData => false;

    public bool Equals(ILocationData? other) => ReferenceEquals(this, other) || other != null && other.ID == ID;

    /// <summary>Counts the stations that stand here now.</summary>
    public void UpdatePlayerContainerSlots()
    {
        (OccupiedPlayerSlotCount, TotalPlayerSlotCount) = (0, 0);
        if (!PlayerContainer)
            return;

        if (_node.ParsedAttributes.SlotsId is { } template)
            TotalPlayerSlotCount = SpecManager.Instance.GetPlanetSlots(template)?.Count ?? 0;
        SystemManager.Instance.GetActiveSystemStarbases(out var stations);
        foreach (var station in stations)
            if (station.Address?.InSameNode(_address) == true)
                OccupiedPlayerSlotCount++;
    }
}
