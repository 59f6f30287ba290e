using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>The model of a reply that tells where missions take place.</summary>
public sealed class MissionAssignments : GSModel
{
    public Dictionary<long, MissionLocationContainer> Assignments { get; set; } = new Dictionary<long, MissionLocationContainer>();

    public override ModelAction Action => ModelAction.VOLATILE;

    public override void Reset()
    {
    }
}
