/*
 * Holds the parts of a fleet that need converting when JSON fills it: write-only properties take
 * the JSON forms and keep messages, which other properties give out. What null does differs: warp
 * data, status counters and forbidden tech stay as they were, coordinates go to zero and the
 * pursuit target becomes 0. Player data also brings the armada attack id along. A fleet can be
 * made locally as well, with its tables filled so that the derived ships, stats and buffs can be
 * built from them.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A fleet on the galaxy map, as pushes and JSON replies give it. What the map shares with messages is kept as messages.</summary>
public partial class DeployedFleetJSON
{
    WarpData? _warpData;
    NodeAddress? _address;
    SlotJSON? _currentCoordsJSONCache;
    AdditionalPlayerFleetData? _additionalPlayerFleetData;
    List<StatusCounter>? _statusCounters;
    List<ForbiddenTechData>? _forbiddenTechData;

    public long PursuitTargetId { get; set; }
    public long ArmadaAttackId { get; set; }
    public PlanetSlotsConfig.Types.Slot? CurrentCoords { get; set; }

    public WarpData? WarpData => _warpData;
    public NodeAddress? NodeAddress => _address;
    public List<StatusCounter>? StatusCounters => _statusCounters;
    public List<ForbiddenTechData>? ForbiddenTechData => _forbiddenTechData;
    public bool IsMtaNode => MtaId > 0;

    /// <summary>
    /// Takes null as 0, so the getter gives 0 for no target and never null.
    /// </summary>
    public long? NullablePursuitTargetId
    {
        get => PursuitTargetId;
        set => PursuitTargetId = value ?? 0;
    }

    public AdditionalPlayerFleetData? AdditionalPlayerFleetData
    {
        get => _additionalPlayerFleetData;
        set
        {
            _additionalPlayerFleetData = value;
            // The id is taken over only from data that is there: setting null drops the player
            // data but keeps the last ArmadaAttackId.
            if (value != null)
                ArmadaAttackId = value.ArmadaAttackId;
        }
    }

    public WarpDataJSON JSONWarpData
    {
        set
        {
            if (value == null)
                return;
            // A new message for each warp keeps node ids of an earlier course from piling up in
            // front of the new ones.
            _warpData = new WarpData { EndX = value.EndX, EndY = value.EndY, TargetAction = value.TargetAction };
            _warpData.NodeIds.AddRange(value.NodeIds);
        }
    }

    public NodeAddressJSON JSONAddress
    {
        set => _address = new NodeAddress(value);
    }

    public SlotJSON CurrentCoordsJSON
    {
        set
        {
            // The cache keeps a null as it came, while CurrentCoords gets the zero slot for it.
            _currentCoordsJSONCache = value;
            CurrentCoords = value ?? SlotJSON.Zero;
        }
    }

    /// <summary>A single ship of a hull, for a fleet that the server did not send.</summary>
    public static DeployedFleetJSON? CreateSyntheticDeployedFleetJson(long fleetId, HullSpec? hullSpec, NodeAddressJSON nodeAddressJson,
        float systemPosX, float systemPosY, string Uid)
    {
        if (hullSpec == null)
        {
            Debug.LogErrorFormat("{0}::Cannot create synthetic deployed fleet, no hullspec specified.", typeof(DeployedFleetJSON).FullName);
            return null;
        }
        // The one ship has id 0, and the tier, level and percentage tables use that id as their
        // key because GetShips throws when one of them lacks a ship. The tables for attributes,
        // stats and components stay empty, which GetShips allows.
        return new DeployedFleetJSON
        {
            FleetId = fleetId, Uid = Uid, FleetType = DeployedFleetType.Marauder, State = DeployedFleetState.Idle, IsActive = true,
            ShipIds = new List<long> { 0 }, HullIds = new List<long> { hullSpec.Id },
            ShipTiers = new Dictionary<long, int> { [0] = 1 }, ShipLevels = new Dictionary<long, int> { [0] = 1 },
            ShipLevelPercentages = new Dictionary<long, float> { [0] = 0.5f },
            ShipAttributes = new Dictionary<long, Dictionary<int, float>>(), ShipStats = new Dictionary<long, Dictionary<int, float>>(),
            ShipComponents = new Dictionary<long, long[]>(), Attributes = new Dictionary<int, float>(), Stats = new Dictionary<int, float>(),
            ActiveBuffs = new ActiveBuffJSON[0], JSONAddress = nodeAddressJson,
            CurrentCoords = new PlanetSlotsConfig.Types.Slot { X = systemPosX, Y = systemPosY },
        };
    }

    public List<StatusCounterJSON> StatusCountersJsonList
    {
        set
        {
            if (value == null)
                return;
            // The list is reused, so whoever holds StatusCounters sees the new counters in it. An
            // empty list from the server removes the old ones; only null leaves them alone.
            _statusCounters ??= new List<StatusCounter>(value.Count);
            _statusCounters.Clear();
            _statusCounters.AddRange(value.Select(counter => counter.ToStatusCounter()));
        }
    }

    public List<ForbiddenTechDataJSON> ForbiddenTechJsonList
    {
        set
        {
            // ConvertAll makes a new list, so one taken from ForbiddenTechData earlier doesn't
            // change.
            if (value != null)
                _forbiddenTechData = value.ConvertAll(tech => new ForbiddenTechData { Id = tech.Id, Level = tech.Level, Tier = tech.Tier });
        }
    }
}
