namespace Vantro.Orvex.GameSettings;

public class CategoryOptionWidget : NavigationOptionWidget<CategoryOptionContext>
{
    [Stored] TextLocalizer _valueLabel = null!;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _valueLabel.SetShown(Context.ValueContext != null);
        if (Context.ValueContext is { } value)
            _valueLabel.SetContext(value);
    }

    protected override void Go() => Context.Callback.Trigger(Context);
}
