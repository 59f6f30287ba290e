using System.Collections.Generic;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Models;

/// <summary>The mission records of the last replies, until <see cref="Services.MissionsService"/> takes them. What it takes is gone from here.</summary>
public class MissionsDataContainer : IBinaryDataContainer<EntityGroup, Type>
{
    IList<Mission>? _volatileMissionSpecs;

    /// <summary>Gathers all replies since they were last taken: while one waits for its texts, the next may come.</summary>
    MissionAssignments? _volatileMissionMapping;
    IList<ActiveMission>? _volatileActiveMissions;

    public IList<Mission>? VolatileMissionSpecs => Take(ref _volatileMissionSpecs);
    public IDictionary<long, MissionLocationContainer>? VolatileMissionMapping => Take(ref _volatileMissionMapping)?.Assignments;
    public IList<ActiveMission>? VolatileActiveMissions => Take(ref _volatileActiveMissions);

    /// <summary>Stays. Null until the server has told.</summary>
    public IList<long>? CompletedMissions { get; private set; }

    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData) =>
        entityGroup.Type is Type.MissionSpecs or Type.NodeMissions or Type.ActiveMissions or Type.CompletedMissions;

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        switch (entityGroup.Type)
        {
            case Type.MissionSpecs:
                var specs = MissionSpecsResponse.Parser.ParseFrom(entityGroup.Group);
                _volatileMissionSpecs = specs.MissionSpecs;
                Assign(specs.MissionMapping);
                break;
            case Type.AvailableMissions:
                Assign(AvailableMissionsResponse.Parser.ParseFrom(entityGroup.Group).MissionMapping);
                break;
            case Type.NodeMissions:
                _volatileMissionSpecs = NodeMissionsResponse.Parser.ParseFrom(entityGroup.Group).MissionSpecs;
                break;
            case Type.ActiveMissions:
                _volatileActiveMissions = ActiveMissionsResponse.Parser.ParseFrom(entityGroup.Group).ActiveMissions;
                break;
            case Type.CompletedMissions:
                CompletedMissions = CompletedMissionsResponse.Parser.ParseFrom(entityGroup.Group).CompletedMissions;
                break;
        }
    }

    void Assign(IDictionary<long, MissionLocationContainer> places)
    {
        _volatileMissionMapping ??= new MissionAssignments();
        foreach (var (mission, where) in places)
            _volatileMissionMapping.Assignments[mission] = where;
    }

    static T? Take<T>(ref T? slot) where T : class
    {
        var taken = slot;
        slot = null;
        return taken;
    }
}
