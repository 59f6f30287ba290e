using System;

namespace Vantro.Orvex.Combat;

/// <summary>What a fight would yield, or has yielded, on the screen that compares both sides: a chest and the first resources.</summary>
public class ScanRewardsButtonWidget : Widget<BattleTargetData>
{
    public enum State
    {
        Won1Item = 0, Won2Items = 1, Won3Items = 2, NoCargoFound = 3, NoCargoGained = 4, NoCargoScan = 5, NoCargoLost = 6,
        Won1ItemUnOpenedChest = 7, Won2ItemsUnOpenedChest = 8, Won3ItemsUnOpenedChest = 9,
        Won1ItemOpenedChest = 10, Won2ItemsOpenedChest = 11, Won3ItemsOpenedChest = 12, CargoLost1Item = 14, CargoLost2Items = 15
    }

    static readonly int _stateAnimatorHash = NameHash.Of("state");

    [Stored] ImageSelector _chestImageSelector;
    [Stored] ResourceWidget?[] _resourceWidgets = [];
    [Stored] Button _button;
    [Stored] Animator _animator;
    [Stored] TextLocalizer _rewardTitleLabel;
    [Stored] TextLocalizer _cargoInfoLabel;
    [Stored(Optional = true)] VisibilityController? _rewardsController;
    [Stored] ResourceWidget?[] _factionRewards = [];
    [Stored] string _chestBaseIdentifier = "Shop/loot/Image";
    [Stored] SceneObject _cargoWarningIcon;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        RefreshAppearance();
    }

    public static State GetState(BattleTargetData battle)
    {
        if (battle is { HasBattleHappened: true, IsAllianceStarbase: true })
            return battle.IsPlayerAllianceStarbase ? Lost(battle) : WithoutChest(battle);
        if (battle.HasBattleHappened)
            return !battle.DidPlayerWinBattle ? Lost(battle)
                : battle.ChestIdRefs == null ? WithoutChest(battle)
                : (battle.ChestClaimed ? State.Won1ItemOpenedChest : State.Won1ItemUnOpenedChest) + Math.Min(battle.Rewards?.Count ?? 0, 2);

        var count = (battle.Rewards?.Count ?? 0) + (battle.HasChestRewards ? 1 : 0);
        return count == 0 ? State.NoCargoScan : State.Won1ItemOpenedChest + Math.Min(count - 1, 2);
    }

    protected override void OnDidBindContext() => OnClick(_button, OnButtonClicked);

    protected override void SetWidgetData()
    {
        ShowSlots();
        var state = GetState(m_context);
        var cargoInfo = state switch
        {
            State.NoCargoFound => 3,
            State.NoCargoGained => 2,
            State.NoCargoScan => 5,
            State.NoCargoLost => 1,
            _ => -1
        };
        if (cargoInfo >= 0)
            _cargoInfoLabel.SetIdentifierParams(cargoInfo);
        _rewardTitleLabel.SetIdentifierParams(state is State.CargoLost1Item or State.CargoLost2Items ? 1 : 0);
        _animator.SetIntegerSafe(_stateAnimatorHash, (int)state);
        _button.Interactable = m_context.IsQuickScanDataReady || m_context.HasScanFailed;
        Fill(_factionRewards, m_context.FactionPointRewards?.Count ?? 0, 0, m_context.FactionPointRewards);
        _cargoWarningIcon.SetActive(m_context.SelectedPlayerFleet is { } fleet && LocalPlayer.FindFleet(fleet.Id)?.ShouldShowCargoWarning(m_context.Rewards) == true);
    }

    /// <summary>A chest stands in the place of the first resource.</summary>
    void ShowSlots()
    {
        _chestImageSelector.OverrideHide = !m_context.HasChestRewards;
        if (m_context.HasChestRewards)
            _chestImageSelector.Identifier = _chestBaseIdentifier;
        _chestImageSelector.SetShown(m_context.HasChestRewards);

        Fill(_resourceWidgets, (m_context.Rewards?.Count ?? 0) + (m_context.HasChestRewards ? 1 : 0), m_context.ChestIdRefs == null ? 0 : -1, m_context.Rewards);
    }

    void Fill(ResourceWidget?[] slots, int count, int first, System.Collections.Generic.List<ResourceData>? rewards)
    {
        for (var i = 0; i < slots.Length; i++)
        {
            var reward = i < count && first + i >= 0 && first + i < rewards?.Count ? rewards[first + i] : null;
            slots[i].SetShown(reward != null);
            if (reward != null)
                slots[i].Present(DataProvider, reward);
        }
    }

    void OnButtonClicked() => RewardsButtonWidget.OnButtonClicked(m_context, _rewardsController);

    static State WithoutChest(BattleTargetData battle) => battle.Rewards switch
    {
        null => State.NoCargoGained,
        { Count: > 0 } rewards => State.Won1Item + Math.Min(rewards.Count - 1, 2),
        _ => battle.PlayerCargo is { Count: > 0 } ? State.NoCargoGained : State.NoCargoFound
    };

    static State Lost(BattleTargetData battle) =>
        battle.RewardsTotalAmount == 0 ? State.NoCargoLost : battle.Rewards is { Count: 1 } ? State.CargoLost1Item : State.CargoLost2Items;
}
