namespace Vantro.Orvex.SlideShow;

public sealed class SlideShowViewControllerSample : ScreenSample
{
    public override object Make() => new SlideShowContext { Slides = [new() { Text = new LocaleTextContext("beginning_2", "transition") }] };
}
