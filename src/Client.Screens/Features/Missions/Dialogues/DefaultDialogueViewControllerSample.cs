namespace Vantro.Orvex.Dialogue;

public sealed class DefaultDialogueViewControllerSample : ScreenSample
{
    public override object Make() => new SpokenWords().Report;
}
