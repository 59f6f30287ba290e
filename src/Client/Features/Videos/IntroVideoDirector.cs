namespace Vantro.Orvex.Videos;

/// <summary>Shows a new player how it all began, while the rest of the game comes in.</summary>
public class IntroVideoDirector : GenericVideoDirector
{
    public const string IntroVideoSeenKey = "intro_video_seen";

    /// <summary>Says how much is still to come.</summary>
    [Stored] GenericLoadAndShowUI _bulkDownloadLoadAndShow;

    protected override string VideoId => UrlGetter.TrailerId;

    /// <summary>Whether it was seen on this device, whoever plays here.</summary>
    public static bool IsIntroVideoSeen() => IsOldUser() || Preferences.GetInt(IntroVideoSeenKey, 0) == 1;

    /// <summary>Serves who starts the game to look at something else, too.</summary>
    public static void MarkIntroVideoSeen()
    {
        Preferences.SetInt(IntroVideoSeenKey, 1);
        Preferences.Save();
    }

    protected override void ReleaseLocalContext()
    {
        base.ReleaseLocalContext();
        _bulkDownloadLoadAndShow.ReleaseDataContext();
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        _bulkDownloadLoadAndShow.SetContext(_context);
        _bulkDownloadLoadAndShow.LoadAndShow();

        return true;
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _bulkDownloadLoadAndShow.Hide();
        return base.OnSectionExitSleep(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _bulkDownloadLoadAndShow.ClearInternalState();
        return base.OnSectionExitDrop(status, storage, ref answer);
    }

    protected override void Begin()
    {
        // Whoever closes the game in the middle has all the rest by then, and would count as an old player.
        if (!Preferences.Has(IntroVideoSeenKey))
        {
            Preferences.SetInt(IntroVideoSeenKey, 0);
            Preferences.Save();
        }

        if (Hub.VideoPlayerManager.IsVideoPlaybackEnabled)
            Load(UrlGetter.GetLocalizedUrl(null));
        else
            FinishVideo();
    }

    protected override void FinishVideo()
    {
        MarkIntroVideoSeen();
        base.FinishVideo();
    }

    protected override void ChangeSection() => BulkDownloadHelper.ChangeToNextSection();

    /// <summary>Whoever has played here before there was a film needn't see it.</summary>
    static bool IsOldUser()
    {
        if (Preferences.Has(IntroVideoSeenKey) || !TutorialManager.IsTutorialCompleted() || BulkDownloadHelper.IsBulkDownloadNeeded())
            return false;
        MarkIntroVideoSeen();
        return true;
    }
}
