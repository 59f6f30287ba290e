using System.Collections.Generic;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Combat;

public class RewardGridWidget : Widget<List<ResourceData>>
{
    [Stored] DynamicListContainer _rewardList = null!;

    protected override void OnDidBindContext() => _rewardList.ClearAndGenerateContents(DataProvider, m_context);

    protected override void OnAboutToReleaseContext()
    {
        if (_rewardList != null)
            _rewardList.ClearContents();
    }
}
