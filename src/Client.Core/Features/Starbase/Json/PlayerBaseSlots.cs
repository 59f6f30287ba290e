using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>Who has a station at which planet.</summary>
public partial class PlayerBaseSlots
{
    public const string EmptySlotId = "None";

    public PlayerBaseSlots(Dictionary<long, List<string>> starbasePlanets)
    {
        StarbasePlanets = starbasePlanets;
        PlayerPlanets = new Dictionary<string, long>();
        foreach ((long planet, List<string> users) in starbasePlanets)
        {
            foreach (string user in users)
                PlayerPlanets[user] = planet;
        }
    }
}
