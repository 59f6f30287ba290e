namespace Vantro.Orvex.Shop;

/// <summary>Lies over a crate that opens: a tap anywhere hurries it. What leaves out the cards as well is the button of <see cref="SkipReveal"/>.</summary>
public class ChestSkip : ViewController<ChestStoryboard>
{
    [Stored] Button _area;

    protected override void AboutToShow() => OnClick(_area, Hurry);

    void Hurry()
    {
        if (CanvasContext != null)
            CanvasContext.Hurry();
    }
}
