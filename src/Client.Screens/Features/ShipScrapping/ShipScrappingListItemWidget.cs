using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ShipScrapping;

/// <summary>A ship in the scrapyard: what it is, and the button that takes it apart or the reason why that can't be.</summary>
public class ShipScrappingListItemWidget : Widget<FleetPlayerData>
{
    const string Texts = "ship_scrapping";

    static readonly int IsAssigned = NameHash.Of("IsAssigned");
    static readonly int IsScrappable = NameHash.Of("IsScrappable");

    [Stored] HullInfoWidget _hullInfoWidget;
    [Stored] IRewardableWidget _rarityWidget;
    [Stored] ImageResourceLoader _shipImageResLoader;
    [Stored] StatGroupWidget _shipsStats;
    [Stored] FleetInfoWidget _fleetInfoWidget;
    [Stored] GenericButtonWidget _scrapButton;

    /// <summary>What comes back for a ship that can be taken apart.</summary>
    [Stored] BaseListContainer _yields;
    [Stored] TextLocalizer _notScrappableReason;
    [Stored] Animator _animator;
    [Stored] GenericRewardContext _scrappingPreviewRewardContext;
    [Stored] int _headerLocaId = 2;

    readonly LocaleTextContext _shipNameLocaleTextContext = new("ship_name_{0}", "ships") { OverrideBaseIdentifier = true };

    ScrappingEligibilityStatus _scrappingEligibilityStatus;
    List<InventoryItem>? _scrappingRewards;

    public bool IsLoading => _shipImageResLoader.IsLoading;

    protected override void OnDidBindContext()
    {
        _scrappingEligibilityStatus = ShipScrappingListSectionContext.GetScrappingEligibilityStatus(m_context.HullID, m_context.DrydockID);
        _hullInfoWidget.Present(null, m_context);
        _rarityWidget.Present(null, m_context.Ship);
        _shipsStats.Present(null, m_context);
        _fleetInfoWidget.Present(null, m_context);
        OnClick(_scrapButton, OnScrapButtonPressed);
        Hear(ref JobEvents.UserJobsUpdatedEvent, ShowWhetherFree);
        if (_scrappingEligibilityStatus == ScrappingEligibilityStatus.CanScrap && m_context.Ship is { } ship)
            _scrappingRewards = ShipScrappingManager.Instance.GetScrappingRewards(ship);
        _yields.ClearAndGenerateContents(DataProvider, _scrappingRewards?.Select(static reward => reward.ResourceData).ToList() ?? []);
        LoadPicture();
    }

    protected override void OnAboutToReleaseContext()
    {
        ForgetPicture();
        _shipImageResLoader.Clear(false);
        foreach (var part in new Widget[] { _hullInfoWidget, _rarityWidget, _shipsStats, _fleetInfoWidget })
            part.Drop();
        _yields.ClearContents();
        _scrappingRewards = null;
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetBoolSafe(IsAssigned, _scrappingEligibilityStatus == ScrappingEligibilityStatus.CannotScrap_Assigned);
        _animator.SetBoolSafe(IsScrappable, _scrappingEligibilityStatus == ScrappingEligibilityStatus.CanScrap);
        ShowWhetherFree();

        // Some ships can't be taken apart in any scrapyard.
        var level = SpecManager.Instance.GetBlueprintSpecByOutputId(m_context.HullID)?.ScrapLevel ?? 0;
        var reason = level == 0 && _scrappingEligibilityStatus == ScrappingEligibilityStatus.CannotScrap_ScrappingLocked ? ScrappingEligibilityStatus.Unknown : _scrappingEligibilityStatus;
        _notScrappableReason.SetContext(new LocaleTextContext("ship_cannot_be_scrapped_{0}", Texts)
        {
            OverrideBaseIdentifier = true,
            IdentifierParameters = [(int)reason],
            TextParameters = [level]
        });
    }

    void ShowWhetherFree() => _scrapButton.OverrideInteractable(Hub.JobsManager.GetJobsOfType(JobType.ShipScrap, false).Count == 0);

    void LoadPicture()
    {
        _shipImageResLoader.OnResourceCompleteLoad += OnImageLoaded;
        _shipImageResLoader.OnResourceFailLoad += OnImageLoadFail;
        if (ShipPictures.Find(m_context) is { } picture)
        {
            _shipImageResLoader.Set(picture, false);
            return;
        }

        Debug.LogError("Unable to load ship image");
        OnImageLoaded(null);
    }

    void OnImageLoaded(AssetBundleResource? picture)
    {
        ForgetPicture();
        ShipScrappingEvents.OnShipScrappingItemLoaded.Raise(picture);
    }

    void OnImageLoadFail(AssetBundleResource picture, string error)
    {
        ForgetPicture();
        ShipScrappingEvents.OnShipScrappingItemFailedLoad.Raise(picture, error);
    }

    void ForgetPicture()
    {
        _shipImageResLoader.OnResourceCompleteLoad -= OnImageLoaded;
        _shipImageResLoader.OnResourceFailLoad -= OnImageLoadFail;
    }

    void OnScrapButtonPressed()
    {
        if (_scrappingEligibilityStatus != ScrappingEligibilityStatus.CanScrap || m_context.Ship is not { } ship)
            return;

        _scrappingRewards ??= ShipScrappingManager.Instance.GetScrappingRewards(ship);
        if (_scrappingRewards == null)
            Popups.ShowTransientBox("no_rewards_known", Texts);
        else
            ShowRewardsPreview(ship, _scrappingRewards);
    }

    void ShowRewardsPreview(Ship ship, List<InventoryItem> items)
    {
        var preview = _scrappingPreviewRewardContext;
        preview.SetRewardItems(items);
        (preview.HasFooter, preview.ExitButtonActive, preview.BottomButtonsActive) = (false, false, true);
        _shipNameLocaleTextContext.IdentifierParameters = [ship.Hull?.IdRefs?.LocaId ?? 0];
        preview.ButtonTimer = new TimerDataContext(ShipScrappingManager.Instance.GetScrappingTime(ship));

        // From there the screen knows the ship.
        preview.SetClaimAction(null, m_context.Ship, null, ClaimBehaviour.Unknown);
        preview.SetHeader(_headerLocaId, [RarityColours.HexOf(ship.Rarity), _shipNameLocaleTextContext, (long)m_context.Level]);
        if (DataProvider is ShipScrappingListViewController screen)
            screen.ShowRewardsPreview(preview);
        else
            Popups.ShowRewardsPreview(preview);
    }
}
