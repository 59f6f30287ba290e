using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Sorting;
using static Vantro.Client.Core.SortingPredicates;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>Leads into the hall, where the artifacts stand as the player has sorted them last.</summary>
public class ArtifactHallInventorySectionDirector : SectionDirectorLoadAndShow
{
    SortComparer _sortComparer = null!;
    ArtifactHallInventoryContext? _inventoryContext;

    /// <summary>The ways in which the player can order the hall.</summary>
    public static SortComparer MakeComparer() => new(
        [
            SortFunction.Generate("level", ArtifactSortByState, ArtifactSortByLevel, ArtifactSortByRarity, ArtifactSortByIndex),
            SortFunction.Generate("rarity", ArtifactSortByState, ArtifactSortByRarity, ArtifactSortByIndex),
            SortFunction.Generate("upgradable", ArtifactSortByUpgradeable, ArtifactSortByRarity, ArtifactSortByIndex),
            SortFunction.Generate("quarrant", ArtifactSortByQuarrant, ArtifactSortByState, ArtifactSortByLevel, ArtifactSortByIndex)
        ], selectFirst: true)
    { SelectedSortDirection = SortDirection.Descending };

    protected override void OnCreated()
    {
        base.OnCreated();
        _sortComparer = MakeComparer();
    }

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        _inventoryContext = storage.LastTriggerArgs as ArtifactHallInventoryContext ?? storage.GetState(SectionID.ArtifactHall_Inventory) as ArtifactHallInventoryContext
            ?? new ArtifactHallInventoryContext([.. ArtifactHallManager.Instance.GetAllArtifacts()], _sortComparer, ArtifactHallManager.Instance.GetArtifactHallBundleResources());
        _inventoryContext.Sort();
        storage.SetState(SectionID.ArtifactHall_Inventory, _inventoryContext);
        return _inventoryContext;
    }
}
