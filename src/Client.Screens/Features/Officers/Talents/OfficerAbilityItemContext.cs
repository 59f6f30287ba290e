namespace Vantro.Orvex.Officers;

/// <summary>What somebody can do in one place of the ship.</summary>
/// <param name="overallMaxRank">The rank from which on nothing better comes, and no gain is shown.</param>
public class OfficerAbilityItemContext(IBuffData? ability, OfficerAbilityItemContext.AbilityType type, OfficerAbilityItemContext.State lockState, int overallMaxRank = 0)
{
    public OfficerAbilityItemContext(IBuffData? ability, AbilityType type, int overallMaxRank = 0) : this(ability, type, State.NoAbility, overallMaxRank)
    {
    }

    public enum AbilityType
    {
        CaptainsManeuver, OfficerAbility, BelowDeckAbility, EmptyAbility
    }

    /// <summary>How it is with the seat.</summary>
    public enum State
    {
        /// <summary>There is none to speak of, or whoever sits there can do nothing in it.</summary>
        NoAbility,
        Empty,

        /// <summary>The ability opens when the ship has risen.</summary>
        LockedByLevel,

        /// <summary>The hull has no such seat.</summary>
        LockedForever,
        Occupied
    }

    public IBuffData? BuffData => ability;
    public int AbilityTypeIndex => (int)type;
    public bool IsCaptainsManeuver => type == AbilityType.CaptainsManeuver;
    public bool IsOfficerAbility => type == AbilityType.OfficerAbility;
    public bool IsBelowDeckAbility => type == AbilityType.BelowDeckAbility;
    public bool IsEmptyAbility => type == AbilityType.EmptyAbility;
    public State LockedState => lockState;
    public int OverallMaxRank => overallMaxRank;
}
