namespace Vantro.Orvex.Challenges;

/// <summary>What is said about ladders.</summary>
public class ChallengeLocaleSettings : LocaleSettings
{
    const string Category = "challenges";

    [Stored] LocaleTextContext _aboutTitle = Text("about_title");
    [Stored] LocaleTextContext _about = Text("about");
    [Stored] LocaleTextContext _featureDisabled = Text("disabled");
    [Stored] LocaleTextContext _invalidLadder = Text("invalid");

    public LocaleTextContext AboutTitle => _aboutTitle;
    public LocaleTextContext About => _about;
    public LocaleTextContext FeatureDisabled => _featureDisabled;
    public LocaleTextContext InvalidLadder => _invalidLadder;
    public LocaleTextContext AnimatedClaimRewardPopupTitleContext { get; } = Text("milestone_reward_title");
    public LocaleTextContext PlayerReachedAllChallengeMilestonesContext { get; } = Text("player_reached_all_challenge_milestones");
    public LocaleTextContext PointsToNextMilestoneReward { get; } = Text("points_to_next_milestone_reward");
    public LocaleTextContext MilestoneClaimableLabel { get; } = Text("challenge_milestone_claimable");
    public LocaleTextContext MilestoneTitle { get; } = Text("milestone_title");
    public LocaleTextContext MilestoneWords { get; } = Text("milestone_words");
    public LocaleTextContext MilestoneSeen { get; } = new("shared_ok_caps", "shared_common");
    public LocaleTextContext NextMilestoneLabel { get; } = Text("challenges_next_milestone_label");

    protected override bool GenerateIdsInternal(ref string message)
    {
        message = "[ChallengeLocaleSettings] GenerateIdsInternal text generation is successful";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "[ChallengeLocaleSettings] ExportIdsInternal text generation is successful";
        return true;
    }

    static LocaleTextContext Text(string identifier) => new(identifier, Category) { OverrideBaseIdentifier = true };
}
