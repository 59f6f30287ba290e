using System.Collections.Generic;

namespace Vantro.Orvex.Missions;

/// <summary>What a mission pays: things in one list, the liking of factions in another.</summary>
public class MissionRewardsWidget : Widget<IRewardProvider>, IDataContextProvider
{
    [Stored] RewardTypes _gridType = RewardTypes.Items;
    [Stored] BaseListContainer _gridItems;
    [Stored] RewardTypes _footerType = RewardTypes.FactionPoints;
    [Stored(Optional = true)] BaseListContainer? _footerItems;

    /// <summary>Loyal players get more of it.</summary>
    [Stored(Optional = true)] SceneObject? _loyaltyBadge;

    protected override void OnDidBindContext()
    {
        Fill(_gridItems, _gridType);
        Fill(_footerItems, _footerType);
        if (_loyaltyBadge != null)
            _loyaltyBadge.SetActive(m_context.BundleRewardMultiplierType == BundleMultiplier.Loyalty);
    }

    protected override void OnAboutToReleaseContext()
    {
        _gridItems.ClearContents();
        if (_footerItems != null)
            _footerItems.ClearContents();
    }

    void Fill(BaseListContainer? list, RewardTypes type)
    {
        if (list == null)
            return;

        var shown = new List<InventoryItem>(InventoryItem.MaxFilterListCapacity);
        InventoryItem.GetItemsExcludingFilter(m_context.GetRewards(type), ShowInInventoryRule.Hidden, ref shown);
        list.ClearAndGenerateContents(this, shown);
    }
}
