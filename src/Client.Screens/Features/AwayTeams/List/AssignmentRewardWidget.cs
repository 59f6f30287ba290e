using System.Collections.Generic;

namespace Vantro.Orvex.AwayTeams;

/// <summary>What a task brings.</summary>
public class AssignmentRewardWidget : Widget<List<InventoryItem>>
{
    [Stored] BaseListContainer _listContainer;

    protected override void SetWidgetData() => _listContainer.ClearAndGenerateContents(m_provider, m_context);
    protected override void ClearWidgetData() => _listContainer.ClearContents();
}
