using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Orvex.Officers.OfficerRequests;

namespace Vantro.Orvex.Drevaner;

/// <summary>What the player does with a patron.</summary>
public partial class DrevanerManager : IActionHandler
{
    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => AsCommander(target) != null ? ActionStatus.Ready : ActionStatus.Disabled;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, 1, target?.GetActionCost(type)?.ToList(), behaviourMask, callback);

    /// <returns>Whether it was taken. Nobody is called back.</returns>
    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (AsCommander(target) is not { } commander || !commander.SupportedActions.Contains(type))
            return false;

        if (type == ActionType.Manage)
            return GoTo(SectionID.Drevaner_SkillTrees, commander);
        if (type == ActionType.Purchase || type == ActionType.Promote && commander.GetActionStatus(type) == ActionStatus.Ready_Requirement)
            return GoToShop();

        var service = _drevanerServiceCache.Required;
        return type == ActionType.Promote ? Pay(() => Send(commander, type, service.RequestEvolveOfficer, _ => _showcaseSectionContext?.UpdateActionCost()))
            : type == ActionType.Upgrade && Pay(() => Send(commander, type, service.RequestLevelUpOfficer, OnOfficerLevelUp));

        bool Pay(Func<bool> send)
        {
            var isSent = false;
            _costUtility.Pay(target, type, index, costs, behaviourMask, () => isSent = send());
            return isSent;
        }
    }

    static Officer? AsCommander(IActionData? target) => target is Officer { Spec.OfficerType: OfficerType.Commander } commander ? commander : null;

    void OnOfficerLevelUp(Officer? risen)
    {
        _showcaseSectionContext?.UpdateActionCost();
        List<InventoryItem> gifts = [];
        InventoryItem.GetItemsExcludingFilter(risen?.Spec.Levels.ElementAtOrDefault(Math.Max(0, risen.Level - 1))?.Rewards ?? [], ShowInInventoryRule.Hidden, ref gifts);
        if (gifts.Count == 0)
            return;

        gifts.ForEach(static gift => gift.IsRewardOrShopItem = true);
        var rewards = SettingsAsset.Create<GenericRewardContext>();
        rewards.SetRewardItems(gifts);
        rewards.MultilineTitle = true;
        rewards.ResetClaimState();
        rewards.TitleContext = _localeSettings.LevelupRewardTitleContext;
        UIManager.Instance.ShowAnimatedRewards(rewards);
    }
}
