using System.Collections.Generic;

namespace Vantro.Orvex.Tournaments;

/// <summary>Shows what a tier of an event pays, each thing with its picture and what it is for.</summary>
public abstract class TournamentRewardListWidget<T> : Widget<T>, IDataContextProvider
{
    [Stored] DynamicListContainer _rewards;

    /// <summary>The row has room for so many.</summary>
    [Stored] int _mostRewards = 5;

    /// <summary>Shows all of the prize, and what it is for.</summary>
    [Stored(Optional = true)] Button? _look;

    List<InventoryItem> _filteredRewards = new(InventoryItem.MaxFilterListCapacity);
    ITournamentTier? _tier;

    protected override void OnCreated()
    {
        if (_look != null)
            _look.Clicked.Add(Explain);
    }

    protected void ShowRewards(ITournamentTier? tier)
    {
        _tier = tier;
        _filteredRewards.Clear();
        InventoryItem.GetItemsExcludingFilter(tier?.GetRewards(RewardTypes.All), ShowInInventoryRule.Hidden, ref _filteredRewards);
        if (_filteredRewards.Count > _mostRewards)
            _filteredRewards.RemoveRange(_mostRewards, _filteredRewards.Count - _mostRewards);
        _rewards.ClearAndGenerateContents(this, _filteredRewards);
    }

    protected override void OnAboutToReleaseContext() => _rewards.ClearContents();

    /// <summary>A single thing, such as a crate, has more to tell than a list of one.</summary>
    void Explain()
    {
        if (_filteredRewards is [var only])
            Popups.ShowItemDetailView(only);
        else
            TournamentManager.Instance.ShowRewardPopup(_tier, TournamentLocaleSettings.SharedSettings);
    }
}
