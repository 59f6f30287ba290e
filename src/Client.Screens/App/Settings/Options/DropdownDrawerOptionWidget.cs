/*
 * Keeps the row's value text in step with the drawer's selected index.
 */
namespace Vantro.Orvex.GameSettings;

/// <summary>Shows what is chosen, and opens the shared list to choose anew.</summary>
public class DropdownDrawerOptionWidget : NavigationOptionWidget<DropdownDrawerOptionContext>
{
    [Stored] TextLocalizer _valueLabel;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var choices = Context.DropdownContext;
        // No callback gives -1, which counts as no choice, as does an index past the end: with 3
        // items, only 0 to 2 name one.
        var chosen = choices.GetSelectedItemIndex?.Invoke() ?? -1;
        if (chosen >= 0 && chosen < choices.Items.Count)
        {
            // Takes off the text that GetOtherValue may have left.
            _valueLabel.ClearTextOverride();
            _valueLabel.SetContext(choices.Items[chosen].MainTextContext);
        }
        else if (Context.GetOtherValue != null)
            _valueLabel.OverrideLocalizedText(Context.GetOtherValue());
    }

    protected override void Go() => Popups.ShowDropdownDrawer(Context.DropdownContext);
}
