using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>Crates from other members. All are opened at once; the one for whoever is in an alliance for the first time is opened alone, before the others.</summary>
public class AllianceChestShopViewController : ViewController<ShopSectionContext>, IDataContextProvider
{
    const long ClaimButton = 1;

    static readonly int HasChest = NameHash.Of("HasChest");
    static readonly LocaleTextContext OpenGift = new("crates_take_first", "alliances");

    [Stored] BaseListContainer _chests = null!;
    [Stored] Animator _animator = null!;
    [Stored] GenericButtonWidget _claimAllButton = null!;
    [Stored] GenericButtonWidget _infoButton = null!;
    [Stored] GenericButtonWidget _storeButton = null!;

    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void AboutToShow()
    {
        _claimAllButton.SemaphoreButtonListener.SetSemaphoreIdentifiers((int)SectionID.Shop_AllianceChests, ClaimButton);
        OnClick(_claimAllButton, OnClaimAllButtonClicked);
        OnClick(_infoButton, OnInfoButtonClicked);
        OnClick(_storeButton, OnStoreButtonClicked);
        _animator.SetBoolSafe(HasChest, m_context?.PlayerChests.Count > 0);
        _claimAllButton.OverrideTextContext(Alliances.HasFirstTimeAllianceChest() ? OpenGift : null);
        if (m_context != null)
            _chests.ClearAndGenerateContents(this, m_context.PlayerChests.OrderBy(static chest => !string.IsNullOrEmpty(chest.BuyerId)).ToList());
    }

    void OnClaimAllButtonClicked()
    {
        // The gift for newcomers is an offer of its own.
        if (Alliances.HasFirstTimeAllianceChest() && Alliances.GetContributionBundles() is [var first, ..])
        {
            m_context.Owner.TryPurchaseChest(first, 1);
            return;
        }

        SemaphoreManager.RaiseSemaphore(_claimAllButton.SemaphoreButtonListener);
        if (Alliances.GetCombinedContributionBundle() is not { Amount: > 0 } all || !m_context.Owner.TryPurchaseChest(all, 0))
            SemaphoreManager.ClearSemaphore((int)SectionID.Shop_AllianceChests);
    }

    void OnInfoButtonClicked() => Alliances.ShowMessagePopup(Alliances.Texts.RewardInfoTitleContext, Alliances.Texts.RewardInfoDescriptionContext, MessageBox.ButtonLayoutMode.Ok, null);

    static void OnStoreButtonClicked() => SectionID.Shop_List.Enter(ShopCategory.Alliances);
}
