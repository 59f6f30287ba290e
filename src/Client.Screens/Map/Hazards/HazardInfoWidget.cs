namespace Vantro.Orvex.Navigation.UI;

/// <summary>A badge: what harms ships here, at which level, and how much.</summary>
public class HazardInfoWidget : Widget<HazardGalaxyViewContext>
{
    [Stored] Animator _canvasAnimator;
    [Stored] TextLocalizer _hazardStrengthTextLocalizer;
    [Stored] TextLocalizer _hazardNameTextLocalizer;
    [Stored] TextLocalizer _hazardLevelTextLocalizer;
    [Stored] HazardLocaleSettings _hazardLocaleSettings;

    AnimatorParameterInfo _hazardAnimatorParameterInfo;

    /// <summary>Gets told by "HasHazard" whether there is anything to show.</summary>
    public Animator CanvasAnimator
    {
        get => _canvasAnimator;
        set
        {
            _canvasAnimator = value;
            _hazardAnimatorParameterInfo = new AnimatorParameterInfo(value, "HasHazard", rebindAnimator: true);
            RefreshAppearance();
        }
    }

    protected override void OnEnabled()
    {
        _hazardAnimatorParameterInfo = new AnimatorParameterInfo(_canvasAnimator, "HasHazard", rebindAnimator: true);
        base.OnEnabled();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        SetHazardState(m_context.GalaxyNode.IsHazardous);
        SetHazardStats();
    }

    protected override void ClearWidgetData() => SetHazardState(false);

    protected override void OnAboutToReleaseContext() => SetHazardState(false);

    void SetHazardState(bool hasHazard) => _canvasAnimator.SetParameter(_hazardAnimatorParameterInfo, hasHazard);

    void SetHazardStats()
    {
        if (m_context.HazardSpec == null)
            return;

        _hazardNameTextLocalizer.SetContext(_hazardLocaleSettings.GetHazardTextContextByType(m_context.HazardSpec, true));
        _hazardLevelTextLocalizer.SetTextParameters(m_context.GalaxyNode.HazardLevel);
        _hazardStrengthTextLocalizer.SetContext(_hazardLocaleSettings.PercentageValueTextContext);
        _hazardStrengthTextLocalizer.SetTextParameters(m_context.GetHazardStrength());
    }
}
