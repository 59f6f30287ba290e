/*
 * Connects a button to its row in three steps: BindRow when the context is bound, ShowRow when the
 * data is set, and ReleaseRow before the context goes. BindRow needs a button; the other two
 * accept null for button and tooltip.
 */
namespace Vantro.Orvex.GameSettings;

/// <summary>What the rows with a button share. Button and tooltip may be missing.</summary>
static class ButtonRowExtensions
{
    public static void BindRow(this GenericButtonWidget button, ButtonOptionContext row)
    {
        button.SemaphoreButtonListener.SetSemaphoreIdentifiers(row.SemaphoreIdentifier);
        button.SubscribeToOnClick(row.Callback.Trigger);
        button.OverrideTextContext(row.ButtonContext.MainTextContext);
        button.OverrideAppearance(ButtonAppearanceType.Secondary);
    }

    /// <summary>A button that can't be pressed says why.</summary>
    public static void ShowRow(this GenericButtonWidget? button, TooltipTrigger? tooltip, ButtonOptionContext row)
    {
        var canPress = row.ButtonContext.Interactable;
        if (button != null)
        {
            button.OverrideInteractable(canPress);
            button.RefreshAppearance();
        }

        if (tooltip == null)
            return;
        // The tooltip is the button's opposite: with Interactable false the button is off and the
        // tooltip is enabled and active.
        tooltip.Enabled = tooltip.IsInteractable = !canPress;
        tooltip.SceneObject.SetActive(!canPress);
        tooltip.Description = row.ButtonToolTipDescription;
    }

    public static void ReleaseRow(this GenericButtonWidget? button, TooltipTrigger? tooltip, ButtonOptionContext row)
    {
        // The row must be the one given to BindRow, or its handler stays on the button.
        if (button != null)
            button.UnsubscribeFromOnClick(row.Callback.Trigger);
        if (tooltip != null)
            tooltip.Enabled = tooltip.IsInteractable = false;
    }
}
