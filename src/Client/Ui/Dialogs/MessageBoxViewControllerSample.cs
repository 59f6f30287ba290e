namespace Vantro.Client.UI;

public sealed class MessageBoxViewControllerSample : ScreenSample
{
    public override object Make() => MessageBoxContext.Question(
        new LocaleTextContext("Recall the fleet?", ""), new LocaleTextContext("It leaves the mine before its cargo is full.", ""), static () => { });
}
