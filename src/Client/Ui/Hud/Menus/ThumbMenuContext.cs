using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>The buttons of a menu, and what its badge counts.</summary>
public class ThumbMenuContext : IContextProperty<List<ThumbActionContext>>
{
    public List<ThumbActionContext> Property { get; set; } = new(4);
    public PipTypeFilter PipTypeMask { get; private set; } = new();

    /// <summary>Takes them in this order, with what features put between them. Those that lead nowhere are left out.</summary>
    /// <param name="withUnbuilt">Also those whose module the player has yet to build.</param>
    public void SetUsedActions(ThumbActions actions, IEnumerable<ThumbActions.Type> usedActions, bool withUnbuilt)
    {
        Property.Clear();
        var pips = new HashSet<PipType>();
        foreach (var action in usedActions.Select(actions.GetSectionChangeAction).OfType<SectionChangeAction>().SelectMany(actions.WithFollowers)
            .Where(action => action.IsOffered && (withUnbuilt || action.IsBuilt)).OrderBy(static action => action.ComesLater))
        {
            if (action.GetPipType() is { } filter)
                pips.UnionWith(Enumerable.Range(0, filter.Length).Select(filter.GetPipType).OfType<PipType>());
            Property.Add(new ThumbActionContext(action, ThumbActions.IdRefsOf(action)));
        }

        PipTypeMask = new PipTypeFilter(pips.ToArray());
    }
}
