namespace Vantro.Orvex.HUD;

/// <summary>The sign of a system's hazard; before the first visit only that there is one.</summary>
public class HazardGalaxyViewWidget : SignWidget<HazardGalaxyViewContext>
{
    [Stored] SceneObject _genericIcon;

    protected override string Sign => $"hazard_{(int)m_context.HazardSpec!.Type.Value}";

    protected override void OnDidBindContext()
    {
        if (m_context.HazardSpec == null)
            return;

        base.OnDidBindContext();
        Icon.SceneObject.SetActive(!m_context.ShouldShowGenericIcon);
        _genericIcon.SetActive(m_context.ShouldShowGenericIcon);
    }
}
