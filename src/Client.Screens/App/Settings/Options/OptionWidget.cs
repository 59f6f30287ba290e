namespace Vantro.Orvex.GameSettings;

/// <summary>A row of a settings screen. Parts that its template doesn't have are left out.</summary>
public abstract class OptionWidget<T> : Widget<T> where T : OptionContext
{
    [Stored(Optional = true)] TextLocalizer? _label;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (_label != null)
            _label.SetContext(Context.LabelContext);
    }
}
