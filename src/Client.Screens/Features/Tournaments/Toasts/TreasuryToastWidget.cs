namespace Vantro.Orvex.HUD;

/// <summary>The treasury, and how full it is.</summary>
public class TreasuryToastWidget : StandardToastWidget
{
    [Stored] SimpleProgressBarWidget _progressBarWidget;

    public override bool Shows(ToastState state) => state is ToastState.TreasuryProgress or ToastState.TreasuryFull;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        var isFilling = m_context is { State: ToastState.TreasuryProgress, Data: EventModel };
        _progressBarWidget.SceneObject.SetActive(isFilling);
        if (!isFilling)
            return;
        var treasury = (EventModel)m_context.Data!;
        _progressBarWidget.BindDataContext(null, new ProgressData(treasury.CurrentValue, treasury.MaxValue));
        _progressBarWidget.RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext()
    {
        _progressBarWidget.SceneObject.SetActive(false);
        _progressBarWidget.ReleaseDataContext();
    }
}
