/*
 * Draws the row of a settings category, with an icon picked by the label's identifier and a value
 * text that is hidden when there is none.
 */
namespace Vantro.Orvex.GameSettings;

public class CategoryOptionWidget : NavigationOptionWidget<CategoryOptionContext>
{
    [Stored] TextLocalizer _valueLabel;

    /// <summary>Has a sign under the name of each category's text.</summary>
    [Stored] ImageSelector _icon;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _icon.SetIdentifierParams(Context.LabelContext!.Identifier);
        _valueLabel.SetShown(Context.ValueContext != null);
        if (Context.ValueContext is { } value)
            _valueLabel.SetContext(value);
    }

    /// <summary>
    /// OptionTabPanelWidget puts its Select in this callback.
    /// </summary>
    protected override void Go() => Context.Callback.Trigger(Context);
}
