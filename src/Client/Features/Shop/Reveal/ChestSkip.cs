using Vantro.Client.Cinematic;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Chests;

namespace Vantro.Orvex.Shop;

/// <summary>Over a crate that opens: a tap anywhere hurries it. What leaves out the cards as well is the button of <see cref="SkipReveal"/>.</summary>
public class ChestSkip : ViewController<ChestStoryboard>
{
    [Stored] Button _area = null!;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _area.Clicked.Add(Hurry);
    }

    protected override void AboutToHide()
    {
        _area.Clicked.Remove(Hurry);
        base.AboutToHide();
    }

    void Hurry()
    {
        if (CanvasContext != null)
            CanvasContext.Hurry();
    }
}
