/*
 * Refreshes a settings row when it is bound, and sets its label again whenever its data is set.
 */
namespace Vantro.Orvex.GameSettings;

/// <summary>A row of a settings screen.</summary>
public abstract class OptionWidget<T> : Widget<T> where T : OptionContext
{
    [Stored] TextLocalizer _label;

    protected override void OnDidBindContext() => RefreshAppearance();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _label.SetContext(Context.LabelContext);
    }
}
