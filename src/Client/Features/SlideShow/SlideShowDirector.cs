/*
 * Runs the intro slides as a section. Preparing to enter requests the slide pictures and the
 * download widget, the ready check holds the entry back until those requests have ended, well or
 * badly, and activation shows the widget if it is wanted and has loaded. Sleep and drop both end
 * in LetGo, which gives the pictures back and stores the seen key. The static methods read and
 * write that key together with the download permission, so that a caller can decide whether the
 * slides are due.
 */
using System;

namespace Vantro.Orvex.SlideShow;

/// <summary>Tells a new player how it all began, while the rest of the game comes in.</summary>
public class SlideShowDirector : SectionDirectorLoadAndShow
{
    public const string SlideShowSeenKey = "slide_show_seen";

    static readonly Func<bool> _isDownloadDone = BulkDownloadHelper.IsBulkDownloadDone;

    [Stored] SlideShowContext IntroSlideShow = new();

    /// <summary>Says how much is still to come.</summary>
    [Stored] GenericLoadAndShowUI _downloadLoadAndShow;

    /// <summary>Holds the pictures as long as it exists.</summary>
    SceneObject? _abRef;
    /// <summary>
    /// Starts at the number of slides and falls by one when a picture arrives or fails. The section
    /// can't activate until it is 0.
    /// </summary>
    int _picturesToCome;

    /// <summary>Whoever left before the download had begun sees it again.</summary>
    public static bool IsSlideShowSeen()
    {
        // Both flags must be 1 here. Somebody with the seen key at 1 but no download permission
        // gets false.
        if (Preferences.Has(SlideShowSeenKey) || !TutorialManager.IsTutorialCompleted())
            return IsSet(SlideShowSeenKey) && IsSet(BulkDownloadHelper.BulkDownloadAllowedKey);

        // Reached only with the tutorial completed and no key stored. The key is written now, so
        // later calls take the branch above.
        MarkSeen();
        return !BulkDownloadHelper.IsBulkDownloadNeeded();
    }

    /// <summary>Serves who starts the game to look at something else.</summary>
    public static void Skip()
    {
        // Set before MarkSeen, so that the Save in there comes after both values.
        Preferences.SetInt(BulkDownloadHelper.BulkDownloadAllowedKey, 1);
        MarkSeen();
        IntroVideoDirector.MarkIntroVideoSeen();
    }

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        // The check keeps the condition from being listed twice if the context is initialized
        // again before a release.
        if (IntroSlideShow.DoBulkDownload && !IntroSlideShow.CanFinishActions.Contains(_isDownloadDone))
            IntroSlideShow.CanFinishActions.Add(_isDownloadDone);
        return IntroSlideShow;
    }

    protected override void ReleaseLocalContext()
    {
        base.ReleaseLocalContext();
        // Does nothing if the condition was not added, as for slides without the download.
        IntroSlideShow.CanFinishActions.Remove(_isDownloadDone);
        _downloadLoadAndShow.ReleaseDataContext();
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isAnswered = base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        // One tracker serves the pictures of all slides. Preparing again before LetGo reuses it.
        if (_abRef == null)
            _abRef = AssetBundleResource.CreateTrackerObject();
        // Has to come before the loop: a callback that ran at once would otherwise have its step
        // overwritten. With three slides, two arrivals and one failure lead from 3 to 0.
        _picturesToCome = IntroSlideShow.Slides.Count;
        foreach (var slide in IntroSlideShow.Slides)
        {
            slide.Image.GetLoadedResource<Texture>(this, picture =>
            {
                slide.ImageReference = new Sprite(picture);
                _picturesToCome--;
            }, _ => _picturesToCome--, _abRef);
        }

        _downloadLoadAndShow.Resource.PriorityOverride = ResourceLoadPriority.Required;
        _downloadLoadAndShow.Load();

        return isAnswered;
    }

    /// <summary>A picture that can't be had keeps nobody out of the game.</summary>
    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isReady = base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);
        // A failed load counts as ready too, otherwise a missing widget would block the entry for
        // good.
        var isDownloadReady = _downloadLoadAndShow.IsLoaded || _downloadLoadAndShow.HasFailedLoad;
        if (isDownloadReady && _picturesToCome == 0)
            return isReady;

        // Replaces whatever the base class answered, since something is still loading.
        answer = CheckFeedback.NotOk;
        return false;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        // The ready check also lets a failed widget through, so it is asked again here whether
        // there is one to show.
        if (IntroSlideShow.DoBulkDownload && _downloadLoadAndShow.IsLoaded)
        {
            _downloadLoadAndShow.SetContext(_context);
            _downloadLoadAndShow.LoadAndShow();
        }

        return true;
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _downloadLoadAndShow.Hide();
        LetGo();
        base.OnSectionExitSleep(status, storage, ref answer);
        return true;
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _downloadLoadAndShow.ClearInternalState();
        LetGo();
        base.OnSectionExitDrop(status, storage, ref answer);
        return true;
    }

    static bool IsSet(string key) => Preferences.GetInt(key, 0) == 1;

    static void MarkSeen()
    {
        Preferences.SetInt(SlideShowSeenKey, 1);
        Preferences.Save();
    }

    void LetGo()
    {
        foreach (var slide in IntroSlideShow.Slides)
        {
            // The sprite is let go before the picture that it was made from.
            slide.ImageReference = null;
            slide.Image.Release(true);
        }

        // Null if LetGo has already run, as when a drop follows a sleep.
        if (_abRef != null)
            _abRef.DestroyWithAssets();
        _abRef = null;
        MarkSeen();
    }
}
