namespace Vantro.Orvex.Navigation;

/// <summary>How the place that is defended stands, right above it.</summary>
public class WaveDefenseCentralEntityHullWidget : Widget<WaveDefenseCentralEntityData>
{
    [Stored] StatGroupWidget _healthBars;
    [Stored] SceneObject _healthContainer;
    [Stored] CanvasGroup _canvasGroup;

    public CanvasGroup CanvasGroup => _canvasGroup;

    /// <summary>False when it goes back to its pool.</summary>
    public void OnVisibilityChanged(bool isVisible) => _canvasGroup.Alpha = isVisible ? 1 : 0;

    protected override void OnDidBindContext()
    {
        _healthContainer.SetActive(true);
        _healthBars.BindDataContext(DataProvider, m_context);
        // The bar follows the health by itself, and that may not change for a while.
        foreach (var part in _healthBars.GetComponentsInChildren<IRefreshHandler>(includeInactive: true))
            part.RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext() => _healthBars.Drop();
}
