using Vantro.Client.Core;

namespace Vantro.Orvex.Videos;

[NotBuilt]
public class VideoPlayerManager
{
    public bool IsVideoPlaybackEnabled => false;
}
