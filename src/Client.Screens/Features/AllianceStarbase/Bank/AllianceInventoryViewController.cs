using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Alliances.TerritoryCapture;

/// <summary>What the alliance's bank has, and the ways to put more into it.</summary>
public class AllianceInventoryViewController : ViewController<AllianceSectionContext>, IDataContextProvider
{
    const int News = AllianceSectionContext.DirtyFlagsConsts.LOADING_STATE | AllianceSectionContext.DirtyFlagsConsts.INVENTORY;

    static readonly int HasItemsHash = NameHash.Of("HasItems");

    [Stored] SmartScrollerGrid _allianceItemsList;
    [Stored] Animator _animator;

    /// <summary>Gets 0 until the bank has answered, and 1 when it is empty.</summary>
    [Stored] TextLocalizer _noItemsMessageText;
    [Stored] GenericButtonWidget _leaderboardButton;
    [Stored] GenericButtonWidget _giveButton;

    protected override void OnDidBindCanvasContext() => AllianceManager.Instance.RequestAllianceInventory();

    protected override void AboutToShow()
    {
        Hear(CanvasContext?.DirtyFlagsObservable, OnContextChanged, News);
        OnClick(_leaderboardButton, ShowGivers);
        OnClick(_giveButton, Give);
        Refresh();
    }

    static void ShowGivers() => SectionID.TerritoryCapture_ContributionLeaderboard.Enter();

    static void Give() => SectionID.Alliance_Contribution.Enter();

    void OnContextChanged(int flags) => Refresh();

    void Refresh()
    {
        if (CanvasContext == null)
            return;

        var held = CanvasContext.AllianceInventory?.Where(static item => item.Count > 0).ToList();
        _animator.SetBoolSafe(HasItemsHash, held is { Count: > 0 });
        _noItemsMessageText.SetIdentifierParams(held == null ? 0 : 1);
        if (held is { Count: > 0 })
            held.AddRange(Missing(held));
        held?.Sort(SortingPredicates.InventoryMaterialsByGradeSortingIndexPredicate);
        _allianceItemsList.ClearAndGenerateContents(this, held ?? []);
    }

    /// <summary>What members can give, but the bank hasn't got.</summary>
    static IEnumerable<InventoryItem> Missing(List<InventoryItem> held) =>
        (AllianceManager.Instance.GetLocalAllianceProfile()?.LevelSpec?.AllowedContributions.Keys ?? Enumerable.Empty<long>())
            .Where(resource => held.TrueForAll(item => item.ResourceSpec?.Id != resource))
            .Select(static resource => new InventoryItem(new ResourceData(SpecManager.Instance.GetResourceSpec(resource), 0), isOwned: false));
}
