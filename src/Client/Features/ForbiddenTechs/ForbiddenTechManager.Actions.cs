using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>
/// Improves forbidden techs: a level is the action "upgrade", a tier is "promote". A try that the server lets fail is a success of the request: whoever
/// shows the outcome reads it there. No callback of an action is ever called.
/// </summary>
public partial class ForbiddenTechManager : IActionHandler
{
    const int OneStep = 1;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => target is ForbiddenTech ? ActionStatus.Ready : ActionStatus.Disabled;

    /// <summary>Asks the player first: what a try costs is gone, whatever comes of it.</summary>
    public bool RequestAction(IActionData? target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        var texts = _forbiddenTechLocaleSettings;
        if (texts == null)
            return false;

        var costs = target?.GetActionCost(type)?.ToList();
        if (target == null || type != ActionType.Upgrade && type != ActionType.Promote)
            return RequestAction(target, type, OneStep, costs, behaviourMask, callback);

        var question = MessageBoxContext.Message(type == ActionType.Upgrade ? texts.ConfirmLevelUpTitle : texts.ConfirmTierUpTitle, texts.ConfirmLevelOrTierUpMessage);
        question.ButtonMode = MessageBox.ButtonLayoutMode.OkCancel;
        MessageBox.Show(question, answer =>
        {
            if (answer is MessageBox.ButtonResult.Cancel or MessageBox.ButtonResult.No)
                Release(target.GetCategoryHash(type));
            else
                RequestAction(target, type, OneStep, costs, behaviourMask, callback);
        });
        return true;
    }

    public bool RequestAction(IActionData? target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (target is not ForbiddenTech tech || !tech.SupportedActions.Contains(type) || type != ActionType.Upgrade && type != ActionType.Promote)
            return false;

        var category = tech.GetCategoryHash(type);
        var isPaid = _costUtility?.Pay(tech, type, index, costs, behaviourMask, () =>
        {
            SemaphoreManager.RaiseSemaphore(category);
            if (type == ActionType.Promote)
                Service?.RequestTierUp(tech.Id, Answer(category, GameEvents.FORBIDDENTECH_UPGRADE_TIER_UP_SUCCESS, GameEvents.FORBIDDENTECH_UPGRADE_TIER_UP_FAIL));
            else
                Service?.RequestLevelUp(tech.Id, Answer(category, GameEvents.FORBIDDENTECH_UPGRADE_LEVEL_UP_SUCCESS, GameEvents.FORBIDDENTECH_UPGRADE_LEVEL_UP_FAIL));
        }) == true;
        if (!isPaid)
            Release(category);
        return isPaid;
    }

    /// <summary>Fills the chances with those of the tech's next step.</summary>
    public void RequestUpgradeParameters(InventoryItem? item, ForbiddenTechChances chances)
    {
        if (item?.ForbiddenTech is { } tech)
            Service?.RequestGetUpgradeChances(tech.Id, chances, null);
        else
            Debug.LogError("ForbiddenTechManager:RequestUpgradeParameters - Forbidden Tech Instance is null.");
    }

    public void SubscribeToOnLevelUpSuccess(Action<ForbiddenTechInstance> callback) => Service!.OnForbiddenTechLevelUpSuccessEvent += callback;
    public void UnsubscribeToOnLevelUpSuccess(Action<ForbiddenTechInstance> callback) => Service!.OnForbiddenTechLevelUpSuccessEvent -= callback;
    public void SubscribeToOnTierUpSuccess(Action<ForbiddenTechInstance> callback) => Service!.OnForbiddenTechTierUpSuccessEvent += callback;
    public void UnsubscribeToOnTierUpSuccess(Action<ForbiddenTechInstance> callback) => Service!.OnForbiddenTechTierUpSuccessEvent -= callback;

    static CallbackContainer<ForbiddenTechInstance> Answer(int category, GameEvents succeeded, GameEvents failed) => new(instance =>
    {
        succeeded.Post(instance);
        Release(category);
    }, error =>
    {
        failed.Post();
        error.Show();
        Release(category);
    }, CallbackErrorHandling.HandleError);

    static void Release(int category) => SemaphoreManager.ClearSemaphore(category);
}
