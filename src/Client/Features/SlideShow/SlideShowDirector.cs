using Vantro.Client.Core;

namespace Vantro.Orvex.SlideShow;

[NotBuilt]
public static class SlideShowDirector
{
    public static bool IsSlideShowSeen() => true;
}
