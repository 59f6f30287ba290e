using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

public class RewardGridWidget : Widget<List<ResourceData>>
{
    [Stored] DynamicListContainer _rewardList;

    protected override void OnDidBindContext() => _rewardList.ClearAndGenerateContents(DataProvider, m_context);

    protected override void OnAboutToReleaseContext()
    {
        _rewardList.ClearContents();
    }
}
