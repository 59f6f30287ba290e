namespace Vantro.Orvex.GameSettings;

public class CategoryOptionWidget : NavigationOptionWidget<CategoryOptionContext>
{
    protected override void Go() => Context.Callback.Trigger(Context);
}
