using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>All that a fight would yield; after it, what was won or lost, with the chests still to open.</summary>
public class PreScanRewardsViewController : LocalViewController<NavigationInteractionUIContext, BattleTargetData>
{
    const string ScanTexts = "scanning_information";
    const int ShopLogGroup = 8192;

    static readonly int HasChest = NameHash.Of("HasChest");
    static readonly int HasChestMta = NameHash.Of("HasChestMta");
    static readonly int HasResources = NameHash.Of("HasResources");
    static readonly int CargoState = NameHash.Of("CargoState");
    static readonly int HasChance = NameHash.Of("HasChance");
    static readonly int IsMtaHappening = NameHash.Of("IsMtaHappening");
    static readonly int IsMta = NameHash.Of("IsMta");
    static readonly int IsBattleReport = NameHash.Of("IsBattleReport");

    [Stored] RewardGridWidget _rewardsGrid;
    [Stored] Button _closeButton;
    [Stored] TextLocalizer _titleText;
    [Stored] TextLocalizer _resourceCargoSubTitleText;
    [Stored] Animator _prescanRewardsAnimator;
    [Stored(Optional = true)] SceneObject? _cargoWarningIcon;
    [Stored] IdRefsWidget _chestWidget;

    /// <summary>Names the crate of an armada with several targets.</summary>
    [Stored] IdRefsWidget _chestMtaWidget;
    [Stored(Optional = true)] GenericButtonWidget? _chestClaimButton;
    [Stored(Optional = true)] GenericButtonWidget? _chestMtaClaimButton;
    [Stored(Optional = true)] TextLocalizer? _chestClaimText;
    [Stored(Optional = true)] TextLocalizer? _chestMtaClaimText;
    [Stored] bool _isBattleReport;
    [Stored] BaseListContainer _factionPointsList;
    [Stored] VisibilityController _visibilityController;

    /// <summary>Says before a fight that nothing is certain.</summary>
    [Stored] Label _chanceOfText;

    readonly LocaleTextContext _normalRewardsTitle = Text("scan_rewards_title_0");
    readonly LocaleTextContext _cargoLostRewardsTitle = Text("scan_rewards_title_1");
    readonly LocaleTextContext _noCargoLostRewardsTitle = Text("scan_cargo_no_cargo_lost");
    readonly LocaleTextContext _enemyCargoSubTitleContext = Text("scan_rewards_sub_title_0");
    readonly LocaleTextContext _enemyCargoWonSubTitleContext = Text("scan_rewards_sub_title_1");
    readonly LocaleTextContext _namedEnemyCargoSubTitleContext = Text("scan_rewards_sub_title_2");
    readonly LocaleTextContext _shipNameContext = new("fleet_common_name_{0}_long", "fleet_names") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _claimButtonContext = new("shared_claim", "shared_common") { OverrideBaseIdentifier = true };

    /// <summary>Only a screen that has one lets chests be opened.</summary>
    public IShopManager? ShopManager { get; set; }

    protected override void OnEnabled() => Hear(ref BattleTargetData.Updated, OnTargetDataUpdated);

    protected override void OnDestroyed()
    {
        ShopManager = null;
        base.OnDestroyed();
    }

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        base.BindDataContext(provider, dataContext);
        _closeButton.Clicked.Add(OnCloseButtonClick);

        OnTargetDataUpdated();
    }

    public override void ReleaseDataContext()
    {
        _rewardsGrid.Drop();
        _closeButton.Clicked.Remove(OnCloseButtonClick);
        Release(_chestClaimButton, OnClaimButtonPressed);
        Release(_chestMtaClaimButton, OnClaimMtaButtonPressed);
        _chestWidget.Drop();
        _chestMtaWidget.Drop();
        base.ReleaseDataContext();
    }

    void OnTargetDataUpdated()
    {
        if (localContext is not { } battle)
            return;

        var hasRewards = battle.Rewards is { Count: > 0 };
        Set(HasChest, battle.ChestIdRefs != null);
        Set(HasChestMta, battle.ChestMtaIdRefs != null);
        Set(HasResources, battle.FactionPointRewards is { Count: > 0 });
        Set(IsMta, battle.IsMtaNode);
        Set(IsMtaHappening, _isBattleReport && battle is { IsMtaNode: true, IsMtaComplete: false });
        Set(IsBattleReport, _isBattleReport);
        _prescanRewardsAnimator.SetIntegerSafe(CargoState, !hasRewards && battle.ChestIdRefs == null ? 1
            : battle.PlayerCargo != null && battle.MyPlayerFleet?.GetStat(StatType.ProjectedCargo).CurrentValue == 1 ? 2 : 0);

        _rewardsGrid.Present(localProvider, (battle.Rewards ?? []).OrderBy(static reward => reward.Amount).ToList());
        if (_cargoWarningIcon != null)
            _cargoWarningIcon.SetActive(battle.SelectedPlayerFleet is { } fleet && LocalPlayer.FindFleet(fleet.Id)?.ShouldShowCargoWarning(battle.Rewards) == true);
        ShowTitles(battle, hasRewards);
        SetChestUI(_chestWidget, battle.ChestIdRefs, _chestClaimButton, _chestClaimText, battle.HasChestRewards, battle.ChestClaimed, OnClaimButtonPressed);
        SetChestUI(_chestMtaWidget, battle.ChestMtaIdRefs, _chestMtaClaimButton, _chestMtaClaimText, battle.HasChestMtaRewards, battle.ChestMtaClaimed, OnClaimMtaButtonPressed);
        _factionPointsList.ClearAndGenerateContents(localProvider, battle.FactionPointRewards ?? []);
        _chanceOfText.Enabled = !battle.HasBattleHappened;
    }

    void ShowTitles(BattleTargetData battle, bool hasRewards)
    {
        var isOwnStationsFight = battle is { IsAllianceStarbase: true, IsPlayerAllianceStarbase: true };
        _titleText.SetContext(!battle.HasBattleHappened ? _normalRewardsTitle
            : isOwnStationsFight ? hasRewards ? _cargoLostRewardsTitle : _noCargoLostRewardsTitle
            : !battle.IsAllianceStarbase && hasRewards && !battle.DidPlayerWinBattle ? _cargoLostRewardsTitle : _normalRewardsTitle);
        if (!battle.HasBattleHappened)
            _resourceCargoSubTitleText.SetContext(_enemyCargoSubTitleContext);
        else if (isOwnStationsFight)
            _resourceCargoSubTitleText.SetContext(hasRewards ? _cargoLostRewardsTitle : _noCargoLostRewardsTitle);
        else if (battle.IsAllianceStarbase ? hasRewards : battle.DidPlayerWinBattle)
            _resourceCargoSubTitleText.SetContext(_enemyCargoWonSubTitleContext);
        else if (!battle.IsAllianceStarbase && LocalPlayer.FindFleet(battle.MyPlayerFleet?.Id ?? -1) is { } fleet)
        {
            _shipNameContext.IdentifierParameters = [fleet.Index];
            _namedEnemyCargoSubTitleContext.TextParameters = [LocaleUtilities.Localize(_shipNameContext, false, false)];
            _resourceCargoSubTitleText.SetContext(_namedEnemyCargoSubTitleContext);
        }
    }

    void SetChestUI(IdRefsWidget? widget, IdRefs? chest, GenericButtonWidget? claimButton, TextLocalizer? claimedText, bool hasChest, bool isClaimed, System.Action claim)
    {
        widget.Present(localProvider, hasChest ? chest : IdRefs.Invalid);
        if (claimButton == null && claimedText == null)
            return;

        var isOver = _isBattleReport || localContext.HasBattleHappened;
        var canClaim = isOver && hasChest && _isBattleReport && !isClaimed;
        Set(HasChance, !isOver);
        if (claimedText != null)
            claimedText.SetShown(isOver && hasChest && isClaimed);
        if (claimButton == null)
            return;

        claimButton.SetShown(canClaim);
        if (!canClaim)
            return;
        claimButton.Present(localProvider, new GenericButtonContext { OverrideLabelConfiguration = true, LayoutType = ButtonLayoutType.LabelOnly, MainTextContext = _claimButtonContext });
        claimButton.SubscribeToOnClick(claim);
    }

    void OnCloseButtonClick() => _visibilityController.Hide();

    void OnClaimButtonPressed() => Claim(localContext?.Chest);

    void OnClaimMtaButtonPressed() => Claim(localContext?.ChestMta);

    /// <summary>What comes of it updates the battle, and that this.</summary>
    void Claim(InventoryItem? chest)
    {
        if (chest == null)
            return;

        if (ShopManager == null)
            Debug.LogError("Trying to claim a chest without a ShopManager assigned.", ShopLogGroup);
        else
            Hub.App.ActionHandlerRegistry.GetHandler(Domain.Resources)?.RequestAction(chest, ActionType.Claim, 0, ActionBehaviour.Default, null);
    }

    void Set(int parameter, bool value) => _prescanRewardsAnimator.SetBoolSafe(parameter, value);

    static void Release(GenericButtonWidget? button, System.Action claim)
    {
        if (button == null)
            return;
        button.UnsubscribeFromOnClick(claim);
        button.ReleaseDataContext();
    }

    static LocaleTextContext Text(string identifier) => new(identifier, ScanTexts) { OverrideBaseIdentifier = true };
}
