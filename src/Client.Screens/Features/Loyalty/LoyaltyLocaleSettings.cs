using System.Linq;

namespace Vantro.Orvex.Loyalty;

/// <summary>What is said about loyalty. What a tier brings has a text of its own: tier_2_reward_description_1 is the first of tier 2.</summary>
public class LoyaltyLocaleSettings : LocaleSettings
{
    public const string LoyaltyCategory = "loyalty";
    public const string GenericRewardDescriptionFormat = "tier_{0}_reward_description_{1}";
    public const string BuffCollectionRewardDescriptionFormat = "tier_{0}_buff_collection_reward_description_{1}";
    public const string BuffCollectionDetailedDescriptionFormat = "tier_{0}_buff_collection_detailed_description_{1}";

    [Stored] LocaleTextContext _buyLoyaltyChestContext = Text("loyalty_buy_chest");
    [Stored] LocaleTextContext _claimLoyaltyChestContext = Text("loyalty_claim_chest");
    [Stored] LocaleTextContext _claimRewardContext = Text("loyalty_claim_reward");
    [Stored] LocaleTextContext _currentTierLevelContext = Text("loyalty_current_level");
    [Stored] LocaleTextContext _levelLabelContext = Text("loyalty_level_label");
    [Stored] LocaleTextContext _nextLevelContext = Text("loyalty_next_level");
    [Stored] LocaleTextContext _loyaltyPointsContext = Text("loyalty_points");
    [Stored] LocaleTextContext _loyaltyPointsToNextLevelContext = Text("loyalty_points_to_next_level");

    public LocaleTextContext BuyLoyaltyChestContext => _buyLoyaltyChestContext;
    public LocaleTextContext ClaimLoyaltyChestContext => _claimLoyaltyChestContext;
    public LocaleTextContext ClaimRewardContext => _claimRewardContext;
    public LocaleTextContext CurrentTierLevelContext => _currentTierLevelContext;
    public LocaleTextContext LevelLabelContext => _levelLabelContext;
    public LocaleTextContext NextLevelContext => _nextLevelContext;
    public LocaleTextContext LoyaltyPointsContext => _loyaltyPointsContext;
    public LocaleTextContext LoyaltyPointsToNextLevelContext => _loyaltyPointsToNextLevelContext;

    public LocaleTextContext GetGenericRewardDescriptionLocaleTextContext(int tier, int rewardIndex) => Text(string.Format(GenericRewardDescriptionFormat, tier, rewardIndex));

    public LocaleTextContext GetBuffCollectionDescriptionLocaleTextContext(int tier, int rewardIndex, LoyaltyBuffRewardCollectionsSpec collection) =>
        Text(string.Format(BuffCollectionRewardDescriptionFormat, tier, rewardIndex), BuffTextParams(collection));

    public LocaleTextContext GetBuffCollectionDetailedDescriptionLocaleTextContext(int tier, int rewardIndex, LoyaltyBuffRewardCollectionsSpec collection) =>
        Text(string.Format(BuffCollectionDetailedDescriptionFormat, tier, rewardIndex), BuffTextParams(collection));

    /// <summary>What each of the effects is worth to the player now, and behind them how long each one works.</summary>
    public static object[] BuffTextParams(LoyaltyBuffRewardCollectionsSpec collection)
    {
        var boosts = collection.BuffRewards.Select(static reward => SpecManager.Instance.GetConsumableSpec(reward.BuffId)).ToList();
        return
        [
            .. boosts.Select(static boost => (object)(float)(boost == null ? 0 : ConsumableManager.GetConsumableBuffRankedValueAtPlayerLevel(boost))),
            .. boosts.Select(static boost => boost == null ? "" : ConsumableManager.LastingOf(boost))
        ];
    }

    protected override bool GenerateIdsInternal(ref string message)
    {
        _buyLoyaltyChestContext = Text("loyalty_buy_chest");
        _claimLoyaltyChestContext = Text("loyalty_claim_chest");
        _claimRewardContext = Text("loyalty_claim_reward");
        _currentTierLevelContext = Text("loyalty_current_level");
        _levelLabelContext = Text("loyalty_level_label");
        _nextLevelContext = Text("loyalty_next_level");
        _loyaltyPointsContext = Text("loyalty_points");
        _loyaltyPointsToNextLevelContext = Text("loyalty_points_to_next_level");
        message = $"[{nameof(LoyaltyLocaleSettings)}] GenerateIdsInternal text generation is successful";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "No need to export global IDs.";
        return false;
    }

    static LocaleTextContext Text(string identifier, object[]? parameters = null) => new(identifier, LoyaltyCategory) { OverrideBaseIdentifier = true, TextParameters = parameters };
}
