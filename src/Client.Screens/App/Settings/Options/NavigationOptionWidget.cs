/*
 * Wires the press of a settings row to Go, where a subclass says what it opens.
 */
namespace Vantro.Orvex.GameSettings;

/// <summary>A row that leads elsewhere.</summary>
public abstract class NavigationOptionWidget<T> : OptionWidget<T> where T : OptionContext
{
    [Stored] SemaphoreButtonListener _button;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        Hear(_button.onClick, Go);
    }

    protected abstract void Go();
}
