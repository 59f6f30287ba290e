using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Cosmetics;

/// <summary>What a screen about the looks of ships shows. Each kind of look has a tab: those that the player can research.</summary>
public abstract class ShipCosmeticTabs : ITabBar
{
    List<GenericButtonContext> _tabContexts = [];

    public IList DataTabs => _tabContexts;
    public int Pip => 0;

    /// <summary>Each counts what the player can research now.</summary>
    public PipTypeFilter[] Pips { get; } = [.. RefitsPipManager.PipTypes.Select(static type => new PipTypeFilter(type))];
    public int SelectedTabIndex { get; set; }
    public InputAction[]? ShortcutInputActions => null;

    /// <summary>Makes everything anew, as the player may have got something meanwhile.</summary>
    /// <param name="tabLocaleContext">The name of a tab; {0} is the number of the tree's name.</param>
    public void Populate(LocaleTextContext tabLocaleContext)
    {
        List<ResearchTreeSpec> trees = [.. SpecManager.Instance.GetResearchTreeSpecsOfType(ResearchTreeType.ShipCosmetics)];
        if (trees.Count == 0)
        {
            Debug.LogErrorFormat("{0}::Cannot create tabs as data is not valid.", GetType().FullName);
            return;
        }

        _tabContexts = trees.ConvertAll(tree => new GenericButtonContext
        {
            MainTextContext = new LocaleTextContext(tabLocaleContext) { IdentifierParameters = [tree.IdRefs.LocaId] },
            OverrideLabelConfiguration = true,
            LayoutType = ButtonLayoutType.LabelAndIcon,
            OverrideIconConfiguration = true,
            ActionIconIdentifier = $"Cosmetic/Icon_{tree.IdRefs.LocaId}"
        });
        CreateLists(trees);
    }

    protected abstract void CreateLists(List<ResearchTreeSpec> trees);

    /// <summary>A tab that isn't there yet is the first one.</summary>
    protected T? OfSelectedTab<T>(IReadOnlyList<T> lists) => SelectedTabIndex >= 0 && SelectedTabIndex < lists.Count ? lists[SelectedTabIndex] : lists.FirstOrDefault();
}
