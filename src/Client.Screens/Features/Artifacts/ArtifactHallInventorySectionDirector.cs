using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Core.SortingPredicates;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>Leads into the hall, where the artifacts stand as the player has sorted them last.</summary>
public class ArtifactHallInventorySectionDirector : SectionDirectorLoadAndShow
{
    ArtifactHallInventoryContext? _inventoryContext;

    static ArtifactHallManager Artifacts => ArtifactHallManager.Instance;

    /// <summary>All artifacts, in the order that the player sees first.</summary>
    public static ArtifactHallInventoryContext MakeContext()
    {
        List<Artifact> artifacts = [.. Artifacts.GetAllArtifacts()];
        List<SortFunction> orders =
        [
            SortFunction.Generate("level", ArtifactSortByState, ArtifactSortByLevel, ArtifactSortByRarity, ArtifactSortByIndex),
            SortFunction.Generate("rarity", ArtifactSortByState, ArtifactSortByRarity, ArtifactSortByIndex),
            SortFunction.Generate("upgradable", ArtifactSortByUpgradeable, ArtifactSortByRarity, ArtifactSortByIndex)
        ];

        // An order in which nothing moves would only puzzle.
        if (artifacts.Any(static artifact => artifact.HasQuarrantBuff))
            orders.Add(SortFunction.Generate("quarrant", ArtifactSortByQuarrant, ArtifactSortByState, ArtifactSortByLevel, ArtifactSortByIndex));
        var comparer = new SortComparer(orders, selectFirst: true) { SelectedSortDirection = SortDirection.Descending };
        return new ArtifactHallInventoryContext(artifacts, comparer, Artifacts.GetArtifactHallBundleResources());
    }

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        _inventoryContext = storage.LastTriggerArgs as ArtifactHallInventoryContext ?? storage.GetState(SectionID.ArtifactHall_Inventory) as ArtifactHallInventoryContext;
        if (_inventoryContext?.Artifacts.Count != Artifacts.GetAllArtifacts().Count)
            _inventoryContext = MakeContext();
        _inventoryContext.Sort();
        storage.SetState(SectionID.ArtifactHall_Inventory, _inventoryContext);
        return _inventoryContext;
    }
}
