using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>Crates from other members. All are opened at once; the gift for whoever is in an alliance for the first time is opened alone, before the others.</summary>
public class AllianceChestShopViewController : ViewController<ShopSectionContext>, IDataContextProvider
{
    const long ClaimButton = 1;

    static readonly int HasChest = NameHash.Of("HasChest");
    static readonly int HasGift = NameHash.Of("HasGift");
    static readonly int HasCrates = NameHash.Of("HasCrates");

    [Stored] BaseListContainer _chests;
    [Stored] AllianceChestShopWidget _gift;
    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _claimAllButton;
    [Stored] GenericButtonWidget _giftButton;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] GenericButtonWidget _storeButton;

    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void AboutToShow()
    {
        _claimAllButton.SemaphoreButtonListener.SetSemaphoreIdentifiers((int)SectionID.Shop_AllianceChests, ClaimButton);
        OnClick(_claimAllButton, OnClaimAllButtonClicked);
        OnClick(_giftButton, OnGiftButtonClicked);
        OnClick(_infoButton, OnInfoButtonClicked);
        OnClick(_storeButton, OnStoreButtonClicked);

        var chests = m_context?.PlayerChests ?? [];
        var gift = chests.FirstOrDefault(IsGift);
        var crates = chests.Where(static chest => !IsGift(chest)).ToList();
        _animator.SetBoolSafe(HasChest, chests.Count > 0);
        _animator.SetBoolSafe(HasGift, gift != null);
        _animator.SetBoolSafe(HasCrates, crates.Count > 0);
        _gift.Present(this, gift);
        _chests.ClearAndGenerateContents(this, crates);
    }

    protected override void AboutToHide() => _gift.Drop();

    static bool IsGift(Bundle chest) => string.IsNullOrEmpty(chest.BuyerId);

    void OnClaimAllButtonClicked()
    {
        SemaphoreManager.RaiseSemaphore(_claimAllButton.SemaphoreButtonListener);
        if (Alliances.GetCombinedContributionBundle() is not { Amount: > 0 } all || !m_context.Owner.TryPurchaseChest(all, 0))
            SemaphoreManager.ClearSemaphore((int)SectionID.Shop_AllianceChests);
    }

    /// <summary>The gift for newcomers is an offer of its own.</summary>
    void OnGiftButtonClicked()
    {
        if (Alliances.HasFirstTimeAllianceChest() && Alliances.GetContributionBundles() is [var first, ..])
            m_context.Owner.TryPurchaseChest(first, 1);
    }

    void OnInfoButtonClicked() => Alliances.ShowMessagePopup(Alliances.Texts.RewardInfoTitleContext, Alliances.Texts.RewardInfoDescriptionContext, MessageBox.ButtonLayoutMode.Ok, null);

    static void OnStoreButtonClicked() => SectionID.Shop_List.Enter(ShopCategory.Alliances);
}
