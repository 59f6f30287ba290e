using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public class BattleSubRound
{
    /// <summary>The events stand in the order in which they happened.</summary>
    public List<BattleEvent> RoundEvents { get; } = [];

    public void OfficerAbilitiesActivated(OfficerEvent officerEvent) => RoundEvents.Add(officerEvent);

    public void ForbiddenTechAbilitiesActivated(ForbiddenTechEvent forbiddenTechEvent) => RoundEvents.Add(forbiddenTechEvent);
}
