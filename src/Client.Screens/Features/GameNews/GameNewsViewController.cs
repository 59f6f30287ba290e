using System.Linq;

namespace Vantro.Orvex.GameNews;

/// <summary>Whoever opens the news has seen what there is.</summary>
public class GameNewsViewController : ViewController<GameNewsContext>
{
    protected override void AboutToShow()
    {
        foreach (var article in CanvasContext?.FilteredNewsItems.ToList() ?? [])
            GameNewsManager.Instance.MarkNewsAsSeen(article);
    }
}
