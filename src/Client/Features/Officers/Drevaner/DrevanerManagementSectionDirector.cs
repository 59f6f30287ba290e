using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Drevaner;

public class DrevanerManagementSectionDirector : SectionDirectorLoadAndShow
{
    /// <summary>Lists everybody anew at each visit.</summary>
    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var context = storage.LastTriggerArgs as DrevanerManagementContext
            ?? DrevanerManager.Instance.GetCommanderManagementSectionContext([.. Hub.InventoryManager.GetUnlockedOfficerInventoryItems(OfficerType.Commander)], true);
        storage.SetState(SectionID.Drevaner_Management, context);
        return context;
    }
}
