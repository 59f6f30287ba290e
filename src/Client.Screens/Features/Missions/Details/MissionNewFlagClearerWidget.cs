namespace Vantro.Orvex.Missions;

/// <summary>Whoever sees it has seen the mission: it isn't new any more.</summary>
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
        if (!m_context.IsActive)
            return;
        NewFlagType.Missions.SetSeen(m_context.Id);
        MissionManager.Instance.UpdatePipManager();
    }

    protected override void OnDidBindContext()
    {
        if (IsActiveAndEnabled)
            ClearNewFlag();
    }
}
