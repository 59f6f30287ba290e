using System.Linq;

namespace Vantro.Orvex.Challenges;

/// <summary>The player's first ladder, or the first of all, half climbed.</summary>
public sealed class ChallengeLadderViewControllerSample : ScreenSample
{
    public override object Make() => ChallengeManager.Instance.CreateChallengeContext(ChallengeManager.Instance.GetLadders().FirstOrDefault() ?? new EntitySlot
    {
        Id = 1, SlotSpecId = 51, SlotType = SlotType.ChallengeLadder,
        ChallengeLadderSlotParams = new ChallengeLadderSlotParams
        {
            LadderId = 751, PowerDifficulty = 620, LastClaimedMilestoneRewardIndex = -1, DurationSeconds = 1800, MinPowerIncrease = 100, MaxPowerIncrease = 150,
            GeneratedShip = new GeneratedShip { HullId = 10, OfficerIdRefs = new IdRefs { LocaId = 7002, ArtId = 7002 } }
        }
    }, false)!;
}
