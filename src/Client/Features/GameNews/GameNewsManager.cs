#nullable disable
using Vantro.Client.Core;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.GameNews;

[NotBuilt]
public class GameNewsManager
{
    public static GameNewsManager Instance { get; } = new();

    public bool TryGetNews(long newsId, out GameNewsModel news)
    {
        news = null;
        return false;
    }
}
