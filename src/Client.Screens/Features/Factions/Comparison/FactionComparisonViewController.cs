using System.Collections;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Factions;

/// <summary>All factions, one below the other.</summary>
public class FactionComparisonViewController : ViewController<IList>
{
    [Stored(Optional = true)] BaseListContainer? _smartScroller;

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        if (_smartScroller != null)
            _smartScroller.ClearAndGenerateContents(this, CanvasContext);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        if (_smartScroller != null)
            _smartScroller.ClearContents();
        base.OnAboutToReleaseCanvasContext();
    }
}
