using Vantro.Client.Core;

namespace Vantro.Orvex.Videos;

[NotBuilt]
public static class IntroVideoDirector
{
    public static bool IsIntroVideoSeen() => true;
}
