using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.NewFlags;
using Vantro.Orvex.SharedFeatures;
using Vantro.Orvex.Shop;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using static Vantro.Orvex.GeneratedEvents.GeneratedGameEvents;

namespace Vantro.Orvex.Drevaner;

/// <summary>What the player does with a patron. While a request is under way its lock is up, so that nobody asks twice.</summary>
public partial class DrevanerManager : IActionHandler
{
    static readonly BundleGroupConfig _purchaseActionTarget = new(ShopCategory.Gacha, CurrencyType.Virtual, false);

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
        if (type != ActionType.Promote && type != ActionType.Upgrade || !_costUtility.EvaluateActionCosts(target, type, index, costs, behaviourMask))
            return false;

        var service = _drevanerServiceCache.Service;
        return type == ActionType.Promote
            ? Send(commander, type, service.RequestEvolveOfficer, OnOfficerPromoteSuccess, OnOfficerPromoteError)
            : Send(commander, type, service.RequestLevelUpOfficer, OnOfficerLevelUpSuccess, OnOfficerLevelUpError);
    }

    /// <summary>Where people can be found.</summary>
    public static bool GoToShop() => GoTo(SectionID.Shop_List, _purchaseActionTarget);

    static Officer? AsCommander(IActionData? target) => target is Officer { Spec.OfficerType: OfficerType.Commander } commander ? commander : null;

    static bool GoTo(SectionID section, object argument)
    {
        Hub.SectionManager.TriggerSectionChange(section, argument);
        return true;
    }

    static bool Send(Officer commander, ActionType type, Action<long, CallbackContainer<Officer>> request, OnSuccess<Officer> onSuccess, OnError onError)
    {
        var category = commander.GetCategoryHash(type);
        if (SemaphoreManager.Instance.IsActive(category, commander.Id))
            return false;

        request(commander.Id, new SemaphoreCallbackContainer<Officer>(onSuccess, onError, category, commander.Id));
        return true;
    }

    static void Tell(GameEvents what, Officer? commander) => Hub.Events.EventMessenger.PostEvent(what, commander);

    void OnOfficerLevelUpSuccess(Officer commander)
    {
        Tell(GameEvents.OFFICERS_LEVEL_UP_SUCCESS, commander);
        _showcaseSectionContext?.UpdateActionCost();
        if (commander.Spec.Levels.ElementAtOrDefault(Math.Max(0, commander.Level - 1)) is not { Rewards.Count: > 0 } level)
            return;

        var rewards = SettingsAsset.Create<GenericRewardContext>();
        rewards.SetRewardItems([.. level.Rewards]);
        if (_localeSettings != null)
            rewards.TitleContext = _localeSettings.LevelupRewardTitleContext;
        UIManager.Instance.ShowAnimatedRewards(rewards);
    }

    void OnOfficerLevelUpError(GSError error)
    {
        Tell(GameEvents.OFFICERS_LEVEL_UP_FAILURE, null);
        Hub.ErrorDialogMan.AddError(error);
        _showcaseSectionContext?.UpdateActionCost();
    }

    void OnOfficerPromoteSuccess(Officer commander)
    {
        Tell(GameEvents.OFFICERS_PROMOTE_SUCCESS, commander);
        _showcaseSectionContext?.UpdateActionCost();
        if (commander.HasEnoughShardsAndRankToPromote)
            NewFlagsManager.Instance.SetBreadcrumb(NewFlagType.InventoryItemOfficers, commander.Id);
        else
            NewFlagsManager.Instance.ClearBreadcrumb(NewFlagType.InventoryItemOfficers, commander.Id);
    }

    static void OnOfficerPromoteError(GSError error)
    {
        Tell(GameEvents.OFFICERS_PROMOTE_FAILURE, null);
        Hub.ErrorDialogMan.AddError(error);
    }
}
