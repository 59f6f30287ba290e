namespace Vantro.Orvex.Challenges;

/// <summary>Leads to the ladders, once the player's level opens them and as long as they are switched on.</summary>
public class ChallengesSectionChange : NoArgumentsSectionChange
{
    public override bool ComesLater => true;
    public override bool IsOffered => !ChallengeManager.Instance.IsToAFeatureDisabled() && LocalPlayer.Profile?.Level >= ChallengeManager.Instance.MinimumLevelRequired;
}
