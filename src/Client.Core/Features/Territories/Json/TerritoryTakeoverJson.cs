using System;
using System.Collections.Generic;
using Google.Protobuf.Collections;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.OrvexServer.Models;

public partial class TerritoryTakeoverJson
{
    public Timestamp? StartTime { get; set; }
    public Timestamp? EndTime { get; set; }

    /// <summary>Null when the push carries no scores; those already known then stay.</summary>
    public MapField<long, int>? Scores { get; set; }

    public HashSet<long>? ParticipatingAllianceIds { get; set; }

    public DateTime StartTimeJson
    {
        set => StartTime = ProtobufTime.From(value);
    }

    public DateTime EndTimeJson
    {
        set => EndTime = ProtobufTime.From(value);
    }

    public Dictionary<long, int> ScoresJson
    {
        set => Scores = new MapField<long, int> { value };
    }

    /// <summary>The alliances are the keys; the values say nothing.</summary>
    public Dictionary<long, long> ParticipatingAlliancesJson
    {
        set => ParticipatingAllianceIds = new HashSet<long>(value.Keys);
    }
}
