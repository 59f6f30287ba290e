namespace Vantro.Orvex.Shop;

/// <summary>Lies over a crate that opens: a tap anywhere hurries it. What leaves out the cards as well is the button of <see cref="SkipReveal"/>.</summary>
public class ChestSkip : ViewController<ChestStoryboard>
{
    [Stored] Button _area;
    [Stored] BackButtonViewController _back;

    protected override void AboutToShow()
    {
        OnClick(_area, Hurry);
        Hear(ref _back.OnBackButtonClicked, OnBackKey);
    }

    bool OnBackKey()
    {
        if (CanvasContext != null)
            CanvasContext.TrySkipSequence();
        return false;
    }

    void Hurry()
    {
        if (CanvasContext != null)
            CanvasContext.Hurry();
    }
}
