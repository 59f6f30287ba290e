namespace Vantro.Orvex.GameSettings;

/// <summary>A row that leads elsewhere.</summary>
public abstract class NavigationOptionWidget<T> : OptionWidget<T> where T : OptionContext
{
    [Stored] SemaphoreButtonListener _button = null!;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _button.SubscribeToEvent(Go);
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        _button.UnsubscribeFromEvent(Go);
    }

    protected abstract void Go();
}
