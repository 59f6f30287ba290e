namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Holds when a new player is to see how it all began, while the rest of the game comes in.</summary>
public class CheckIfBulkDownloadNeeded : ConditionTask
{
    /// <summary>Asked in each frame, also when the download has begun.</summary>
    protected override bool OnCheck() => IsShown || (Hub.VideoPlayerManager.IsVideoPlaybackEnabled
        ? !IntroVideoDirector.IsIntroVideoSeen()
        : !SlideShowDirector.IsSlideShowSeen() && BulkDownloadHelper.IsBulkDownloadNeeded());

    static bool IsShown => Hub.SectionManager.Activation.NextSection is SectionID.SlideShow or SectionID.IntroVideo;
}
