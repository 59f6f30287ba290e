using Vantro.Client.UI;
using Vantro.Orvex.NewFlags;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Missions;

/// <summary>Who sees it has seen the mission: it isn't new any more.</summary>
public class MissionNewFlagClearerWidget : Widget<IMission>
{
    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (m_context != null)
            ClearNewFlag();
    }

    public void ClearNewFlag()
    {
        if (m_context.IsActive)
            NewFlagsManager.Instance.ClearNew(NewFlagType.Missions, m_context.Id, clearBreadcrumb: true);
    }

    protected override void OnDidBindContext()
    {
        if (IsActiveAndEnabled)
            ClearNewFlag();
    }
}
