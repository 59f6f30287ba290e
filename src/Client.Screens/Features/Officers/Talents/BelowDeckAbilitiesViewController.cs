using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Officers;

/// <summary>What the crew below deck does for its ship.</summary>
public class BelowDeckAbilitiesViewController : ViewController<IList<IBuffData>>
{
    const int MostSeats = FleetPlayerData.MAX_CREW_SIZE - FleetPlayerData.FIRST_BELOW_DECK_OFFICER_INDEX;

    [Stored] StaticListContainer _officerAbilityWidgetsContainer;

    protected override void OnDidBindCanvasContext() => _officerAbilityWidgetsContainer.ClearAndGenerateContents(null, CanvasContext.Take(MostSeats).Where(static ability => ability != null)
        .Select(static ability => new OfficerAbilityItemContext(ability, OfficerAbilityItemContext.AbilityType.BelowDeckAbility, OfficerAbilityItemContext.State.Occupied)).ToList());
}
