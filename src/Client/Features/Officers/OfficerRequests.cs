using System;

namespace Vantro.Orvex.Officers;

/// <summary>Has something done with an officer or a patron, one thing at a time, and tells all who listen what came of it.</summary>
static class OfficerRequests
{
    static readonly BundleGroupConfig _offers = new(ShopCategory.Gacha, CurrencyType.Virtual, false);

    /// <summary>Leads where people can be found.</summary>
    public static bool GoToShop() => GoTo(SectionID.Shop_List, _offers);

    public static bool GoTo(SectionID section, object? argument)
    {
        section.Enter(argument);
        return true;
    }

    /// <param name="onAnswer">Hears it before all others. Null when the server refused.</param>
    /// <returns>False while the same is under way already.</returns>
    public static bool Send(Officer officer, ActionType type, Action<long, CallbackContainer<Officer>> request, Action<Officer?>? onAnswer)
    {
        var category = officer.GetCategoryHash(type);
        if (SemaphoreManager.IsActive(category, officer.Id))
            return false;

        var (success, failure) = type == ActionType.Upgrade ? (GameEvents.OFFICERS_LEVEL_UP_SUCCESS, GameEvents.OFFICERS_LEVEL_UP_FAILURE)
            : type == ActionType.Promote ? (GameEvents.OFFICERS_PROMOTE_SUCCESS, GameEvents.OFFICERS_PROMOTE_FAILURE)
            : (GameEvents.OFFICERS_TRAIT_LEVEL_UP_SUCCESS, GameEvents.OFFICERS_TRAIT_LEVEL_UP_FAILURE);
        request(officer.Id, new SemaphoreCallbackContainer<Officer>(OnSuccess, OnError, category, officer.Id));
        return true;

        void OnSuccess(Officer risen)
        {
            if (type == ActionType.Promote && risen.HasEnoughShardsAndRankToPromote)
                NewFlagsManager.Instance.SetBreadcrumb(NewFlagType.InventoryItemOfficers, risen.Id);
            else if (type == ActionType.Promote)
                NewFlagsManager.Instance.ClearBreadcrumb(NewFlagType.InventoryItemOfficers, risen.Id);
            onAnswer?.Invoke(risen);
            success.Post(risen);
        }

        void OnError(GSError? error)
        {
            onAnswer?.Invoke(null);
            failure.Post();
            if (type != ActionType.UpgradeTrait)
                error.Show();
        }
    }
}
