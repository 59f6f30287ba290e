using System.Collections;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Looks of ships that the player can research and pay for, by their kind.</summary>
public class RefitsPipManager : PipTypeManager
{
    /// <summary>The badges stand in the order of the trees of looks. Further trees have no badge.</summary>
    public static readonly PipType[] PipTypes = [PipType.RefitsShipHull, PipType.RefitsShipProjectiles, PipType.RefitsShipCloaking, PipType.RefitsShipAbilities];

    bool _isCountDue;

    public override void Initialize()
    {
        Hear(ref InventoryEvents.InventoryUpdatedEvent, CountSoon);
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
    }

    protected override void Clear()
    {
        _isCountDue = false;
    }

    void OnResourcesChanged(PlayerResources resources) => CountSoon();

    /// <summary>One reply of the server changes much of what the player has.</summary>
    void CountSoon()
    {
        if (_isCountDue)
            return;
        _isCountDue = true;
        CountInNextFrame().RunApart();
    }

    IEnumerator CountInNextFrame()
    {
        yield return null;
        if (!_isCountDue)
            yield break;
        _isCountDue = false;
        var trees = SpecManager.Instance.GetResearchTreeSpecsOfType(ResearchTreeType.ShipCosmetics);
        for (var i = 0; i < PipTypes.Length && i < trees.Count; i++)
            PipTypes[i].SetCount(CosmeticResearchProjectContext.ProjectsOf(trees[i]).Count(CosmeticResearchProjectContext.CanResearch));
    }
}
