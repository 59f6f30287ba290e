namespace Vantro.Orvex.Combat;

/// <summary>What a target would yield, beside the map. A click shows all of it, or scans once more when the scan has failed.</summary>
public class RewardsButtonWidget : Widget<BattleTargetData>
{
    public enum State
    {
        SingleItem, MultipleItems
    }

    enum Status
    {
        Won, CargoLost, CargoFull, NothingFound, NothingLost, WonUnclaimed
    }

    static readonly int _busyAnimatorHash = NameHash.Of("Busy");
    static readonly int _emptyAnimatorHash = NameHash.Of("Empty");
    static readonly int _errorAnimatorHash = NameHash.Of("Retry");
    static readonly int _statusAnimatorHash = NameHash.Of("Status");

    /// <summary>With several there is room for resources beside a chest.</summary>
    [Stored] State _state;
    [Stored] BaseListContainer _resourceList;
    [Stored] IdRefsWidget _chestIcon;
    [Stored] SceneObject _chestIconContainer;
    [Stored(Optional = true)] DynamicListContainer? _factionRewardsContainer;
    [Stored(Optional = true)] VisibilityController? _rewardsController;
    [Stored] Button _button;
    [Stored] Animator _animator;
    [Stored] TextLocalizer _rewardTitleLabel;
    [Stored(Optional = true)] TextLocalizer? _cargoInfoLabel;
    [Stored] SceneObject _cargoWarningIcon;

    protected override void OnDidBindContext()
    {
        OnClick(_button, OnButtonClicked);
        if (m_context.ChestIdRefs is { } chest)
            _chestIcon.Present(DataProvider, chest);
    }

    protected override void OnAboutToReleaseContext() => _chestIcon.Drop();

    protected override void SetWidgetData()
    {
        var isKnown = m_context.IsQuickScanDataReady;
        _animator.SetBoolSafe(_busyAnimatorHash, !isKnown && !m_context.HasScanFailed);
        _animator.SetBoolSafe(_errorAnimatorHash, !isKnown && m_context.HasScanFailed);
        _animator.SetBoolSafe(_emptyAnimatorHash, IsEmpty(m_context));

        var status = m_context.HasBattleHappened ? StatusAfterBattle() : Status.Won;
        if (m_context.HasBattleHappened)
            _animator.SetIntegerSafe(_statusAnimatorHash, (int)status);
        if (_cargoInfoLabel != null && status is Status.CargoFull or Status.NothingFound or Status.NothingLost)
            _cargoInfoLabel!.SetIdentifierParams((int)status);
        _rewardTitleLabel.SetIdentifierParams(status is Status.Won or Status.CargoLost or Status.WonUnclaimed ? (int)status : 0);
        _button.Interactable = isKnown || m_context.HasScanFailed;
        if (isKnown || m_context.HasBattleHappened)
            ShowRewards();
    }

    void ShowRewards()
    {
        if (_factionRewardsContainer != null)
            _factionRewardsContainer.ClearAndGenerateContents(DataProvider, m_context.FactionPointRewards ?? []);
        _chestIconContainer.SetActive(m_context.HasChestRewards);
        _cargoWarningIcon.SetActive(m_context.HasChestRewards && LocalPlayer.FindFleet(m_context.PlayerID)?.ShouldShowCargoWarning(m_context.Rewards) == true);
        if ((_state == State.MultipleItems || !m_context.HasChestRewards) && m_context.Rewards is { Count: > 0 } rewards)
            _resourceList.ClearAndGenerateContents(DataProvider, rewards);
        else
            _resourceList.ClearContents();
    }

    Status StatusAfterBattle()
    {
        if (!m_context.DidPlayerWinBattle)
            return m_context.RewardsTotalAmount != 0 ? Status.CargoLost : Status.NothingLost;
        if (m_context.RewardsTotalAmount != 0 || m_context.ChestIdRefs != null)
            return m_context.ChestClaimed ? Status.Won : Status.WonUnclaimed;
        return m_context.PlayerCargo is { Count: > 0 } ? Status.CargoFull : Status.NothingFound;
    }

    void OnButtonClicked() => OnButtonClicked(m_context, _rewardsController);

    internal static bool IsEmpty(BattleTargetData battle) => battle is { IsQuickScanDataReady: true, HasChestRewards: false, Rewards: not { Count: > 0 } };

    /// <summary>What every button of rewards does.</summary>
    internal static void OnButtonClicked(BattleTargetData battle, VisibilityController? rewards)
    {
        if (battle.HasScanFailed)
            ScanningManager.Instance.RetryCurrentBattleTargetScan();
        else if (rewards != null && (battle.IsQuickScanDataReady || battle.HasBattleHappened))
            rewards.Show(!battle.HasBattleHappened ? 0 : battle.DidPlayerWinBattle ? 2 : 1);
    }
}
