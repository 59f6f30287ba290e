using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Missions;

[NotBuilt]
public class MissionManager
{
    public static MissionManager Instance { get; } = new();

    public List<IMission> GetActiveMissions() => [];
}
