using System.Collections;

namespace Vantro.Orvex.Factions;

/// <summary>All factions, one below the other.</summary>
public class FactionComparisonViewController : ViewController<IList>
{
    [Stored] BaseListContainer _smartScroller;

    protected override void OnDidBindCanvasContext() => _smartScroller.ClearAndGenerateContents(this, CanvasContext);

    protected override void OnAboutToReleaseCanvasContext() => _smartScroller.ClearContents();
}
