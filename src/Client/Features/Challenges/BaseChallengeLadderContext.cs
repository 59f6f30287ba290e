namespace Vantro.Orvex.Challenges;

/// <summary>What both screens of the ladders have: the player's purse, and which of them it is.</summary>
public class BaseChallengeLadderContext
{
    public enum ViewType
    {
        Selection, Ladder
    }

    public ViewType ChallengeViewType { get; set; }

    /// <summary>What challenges are paid with.</summary>
    public GenericHudResourcesData? ResourceList { get; protected set; }
}
