using System.Linq;
using Vantro.Orvex.Officers;
using Vantro.OrvexServer.Models;
using Xunit;
using static Vantro.Orvex.Officers.OfficerAbilityItemContext.State;

namespace Vantro.Client.Tests.Ui;

public class CrewTalentTests
{
    /// <summary>A hull with three places below deck, from levels 1, 5 and 6 on, on a ship of level 5.</summary>
    [Fact]
    public void EachSeatTellsWhetherItCanBeTaken()
    {
        var talented = new Officer { BelowDeckAbility = new BuffData(1, new BuffSpec(), null) };
        var hull = new HullSpec { CrewSlots = { new[] { 1, 5, 6 }.Select(static level => new HullSpec.Types.CrewSlot { UnlockLevel = level }) } };
        foreach (var (below, state) in new[] { (null, Empty), (new Officer(), NoAbility), (talented, Occupied) })
        {
            var crew = new OfficerAbilityGroupContext([null, null, null, below], new Vantro.OrvexServer.Models.Ship { Level = 5, Hull = hull });
            crew.Update();
            Assert.Equal([state, Empty, LockedByLevel, LockedForever, LockedForever, LockedForever, LockedForever], crew.AbilityItemContexts.Skip(3).Select(static seat => seat.LockedState));
            Assert.Equal((below != null, state == Occupied), (crew.HasOfficers, crew.HasActiveBelowDeckAbilities));
        }
    }
}
