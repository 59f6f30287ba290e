using System.Linq;

namespace Vantro.Orvex.Drevaner;

public class DrevanerManagementSectionDirector : SectionDirectorLoadAndShow
{
    /// <summary>Lists everybody anew at each visit.</summary>
    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var context = storage.LastTriggerArgs as DrevanerManagementContext
            ?? DrevanerManager.Instance.GetCommanderManagementSectionContext([.. Hub.InventoryManager.GetUnlockedOfficerInventoryItems(OfficerType.Commander)], true);
        if (storage.GetState(SectionID.Drevaner_Management) is DrevanerManagementContext last && last != context)
            last.Placed.ToList().ForEach(placed => context.Placed.TryAdd(placed.Key, placed.Value));
        storage.SetState(SectionID.Drevaner_Management, context);
        return context;
    }
}
