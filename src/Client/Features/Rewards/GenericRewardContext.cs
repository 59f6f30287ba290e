using System;
using System.Collections.Generic;

namespace Vantro.Orvex.SharedFeatures;

/// <summary>
/// What the player gets, how it is shown, and who asks the server for it. A feature fills it, says with <see cref="SetClaimAction"/> how
/// the rewards are claimed, and opens it through the <see cref="UIManager"/>.
/// </summary>
public class GenericRewardContext : SettingsAsset, IGroupingData, IRewardContainer, IMutableNetworkData, IReactiveObservable
{
    public static class DirtyFlagsConsts
    {
        public const int FETCH_STATUS = 1;
        public const int REWARD_LIST = 2;
        public const int HEADER = 4;
        public const int FOOTER = 8;
        public const int CLAIM_STATUS = 16;
        public const int Everything = 31;
    }

    public enum RewardSkinType
    {
        Normal, Special, AwayTeams
    }

    [Stored] public RewardSkinType SkinType;
    [Stored] public LocaleTextContext TitleContext = new();
    [Stored] public LocaleTextContext DescriptionContext = new();

    /// <summary>What the action beside "collect" is called, where there is one.</summary>
    [Stored] public LocaleTextContext ButtonTextContext = new();

    InternalRewardContainer _rewardContainer = new([]);
    bool _isClaimed = true;
    DataStatus _fetchStatus = DataStatus.Loading;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    /// <summary>The lock that is up while the rewards are being claimed.</summary>
    public int SemaphoreCategory { get; private set; }

    /// <inheritdoc cref="SemaphoreCategory"/>
    public long SemaphoreIdentifier { get; private set; }
    public bool HasHeader { get; set; }

    /// <summary>The title needs two lines.</summary>
    public bool MultilineTitle { get; set; }
    public bool HasFooter { get; set; }
    public LocaleTextContext? FooterContext { get; private set; }
    public bool ExitButtonActive { get; set; } = true;
    public bool BottomButtonsActive { get; set; }
    public TimerDataContext? ButtonTimer { get; set; }
    public float RewardMultiplier { get; set; }

    /// <summary>The button that led to them was called "collect" already.</summary>
    [Stored] public bool IsCollected;

    /// <summary>What has brought the rewards, to be seen beside them. Null for what has no shape.</summary>
    public AssetViewerConfig? Source { get; set; }

    /// <summary>The thing whose rewards these are.</summary>
    public object? ClaimData { get; private set; }
    public Action<object?, CallbackContainer<long>?>? ClaimAction { get; private set; }
    public IClaimableOwner? Owner { get; private set; }
    public ClaimBehaviour ClaimBehaviour { get; private set; }

    public SectionID RewardSection => SkinType switch
    {
        RewardSkinType.Special => SectionID.SpecialRewardScreen,
        RewardSkinType.AwayTeams => SectionID.AwayTeamsRewardScreen,
        _ => SectionID.RewardScreen
    };

    /// <summary>Nothing is left to ask for. Listeners hear of it with the next change of the status.</summary>
    public bool IsClaimed
    {
        get => _isClaimed;
        set
        {
            if (_isClaimed == value)
                return;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.CLAIM_STATUS);
            _isClaimed = value;
        }
    }

    public DataStatus FetchStatus
    {
        get => _fetchStatus;
        set
        {
            if (_fetchStatus == value)
                return;
            _fetchStatus = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.FETCH_STATUS);
            DirtyFlagsObservable.TriggerReactiveEvent();
        }
    }

    public bool IsClaimable => ClaimData != null && Owner != null && ClaimAction != null && !_isClaimed && _fetchStatus == DataStatus.Done;

    public List<InventoryItem>? CurrentItemsList => _rewardContainer.CurrentItemsList;
    public List<InventoryItem> CurrentItemsListSorted => _rewardContainer.CurrentItemsListSorted;
    public List<List<InventoryItem>> AllItemsList => _rewardContainer.AllItemsList;
    public List<InventoryItem> FlattenedItemsList => _rewardContainer.FlattenedItemsList;
    public List<InventoryItem>? SecondRewardList => _rewardContainer.SecondRewardList;

    int IGroupingData.SortingOrder => 0;
    public IdRefs? IdRefs { get; private set; }
    public object[]? LocaParams { get; private set; }

    public bool ContainsElement(object? element) => true;

    public void SetFetchStatus(DataStatus status) => FetchStatus = status;

    public void SetRewardItems(List<InventoryItem> list)
    {
        if (_rewardContainer.SetAllItemsList(list) != 0)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.REWARD_LIST);

        // Nobody waits for a list that is there.
        _fetchStatus = DataStatus.Done;
    }

    public void SetSecondRewardItemsList(List<InventoryItem> list)
    {
        if (_rewardContainer.SetSecondRewardList(list) != 0)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.REWARD_LIST);
    }

    public void SetSemaphoreIds(int category, long identifier) => (SemaphoreCategory, SemaphoreIdentifier) = (category, identifier);

    public void SetHeader(int locaId, object parameter) => SetHeader(locaId, [parameter]);

    public void SetHeader(int locaId, object[] parameters)
    {
        HasHeader = true;
        IdRefs = new IdRefs { ArtId = locaId, LocaId = locaId };
        LocaParams = parameters;
    }

    public void SetFooter(LocaleTextContext context) => (FooterContext, HasFooter) = (context, true);

    /// <param name="callback">Asks the server; null for rewards that the player has already.</param>
    /// <param name="data">Handed to the callback.</param>
    public void SetClaimAction(Action<object?, CallbackContainer<long>>? callback, object? data, IClaimableOwner? owner, ClaimBehaviour claimBehaviour)
    {
        IsClaimed = false;
        ClaimData = data;
        ClaimAction = (claimed, callbacks) => Claim(callback, claimed, callbacks);
        Owner = owner;
        FetchStatus = DataStatus.Done;
        ClaimBehaviour = claimBehaviour;
    }

    public void ResetClaimState()
    {
        IsClaimed = true;
        FetchStatus = DataStatus.Unknown;
        (ClaimData, ClaimAction, Owner, ClaimBehaviour) = (null, null, null, ClaimBehaviour.Unknown);
    }

    public void FlattenList() => _rewardContainer.FlattenList(false);

    /// <summary>Shows one list only.</summary>
    public bool PopList(ref List<InventoryItem>? list)
    {
        list = null;
        return false;
    }

    void Claim(Action<object?, CallbackContainer<long>>? callback, object? data, CallbackContainer<long>? callbacks)
    {
        if (!Equals(data, ClaimData))
        {
            Debug.LogError("GenericRewardContext – ClaimCallback: Executing callback, but the target is different to the one set with the context. Is this intended behaviour?",
                (int)OrvexLogGroups.Inventory);
        }

        FetchStatus = DataStatus.Loading;
        callback?.Invoke(data, new CallbackContainer<long>(value =>
        {
            IsClaimed = true;
            FetchStatus = DataStatus.Done;
            callbacks?.OnSuccess?.Invoke(value);
        }, error =>
        {
            FetchStatus = DataStatus.Error;
            IsClaimed = false;
            callbacks?.OnError?.Invoke(error);
        }));
    }
}
