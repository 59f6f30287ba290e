using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.BulkDownloader;
using Vantro.Orvex.SlideShow;
using Vantro.Orvex.Videos;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Whether a new player sees how it all began while the rest of the game comes in.</summary>
public class CheckIfBulkDownloadNeeded : ConditionTask
{
    protected override bool OnCheck() => Hub.VideoPlayerManager.IsVideoPlaybackEnabled
        ? !IntroVideoDirector.IsIntroVideoSeen()
        : !SlideShowDirector.IsSlideShowSeen() && BulkDownloadHelper.IsBulkDownloadNeeded();
}
