/*
 * Draws a settings row that enters its context's section when pressed.
 */
namespace Vantro.Orvex.GameSettings;

public class SectionSwitchOptionWidget : NavigationOptionWidget<SectionSwitchOptionContext>
{
    protected override void Go() => Context.SectionId.Enter();
}
