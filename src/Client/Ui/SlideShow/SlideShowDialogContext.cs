using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>Pictures with a few words each. It remembers whether the player has begun and has seen them all.</summary>
public class SlideShowDialogContext : SettingsAsset, IReactiveObservable
{
    public class Slide
    {
        [Stored] public LocaleTextContext Text = new();
        [Stored] public AssetBundleResource SpriteResource = new();
    }

    const int SlideChanged = 1;

    [Stored] List<Slide> _slides = new();

    /// <summary>Going back from here passes over them.</summary>
    [Stored(Optional = true)] public List<SectionID> SectionsToSkipOnBack = new(1);

    /// <summary>The flag of the player's choices that says that the slides were begun; empty for none.</summary>
    [Stored] public string StartedFlag = "";

    /// <summary>The flags that say that the last slide was seen.</summary>
    [Stored] public List<string> DoneFlags = new();

    readonly DirtyFlagsObservable _dirtyFlagsObservable = new(false);

    public SectionID NextSectionID { get; set; }
    public bool HasNextSection { get; set; }
    public int StartingSlideIndex { get; set; }
    public int SlideCount => _slides.Count;
    public Slide CurrentSlide => _slides[CurrentSlideIndex];
    public DirtyFlagsObservable DirtyFlagsObservable => _dirtyFlagsObservable;

    public int CurrentSlideIndex { get; set => _dirtyFlagsObservable.Set(ref field, value, SlideChanged); }

    static PersistentPrefsManager Prefs => PersistentPrefsManager.Instance;

    protected override void OnLoaded() => _dirtyFlagsObservable.EnableImmediateMode = true;

    public void Init()
    {
        CurrentSlideIndex = StartingSlideIndex;
        SetStarted(true);
    }

    public bool IsStarted() => !string.IsNullOrEmpty(StartedFlag) && Prefs.GetBool(StartedFlag, false, true);

    public void SetStarted(bool started)
    {
        if (!string.IsNullOrEmpty(StartedFlag))
            Prefs.SetBool(StartedFlag, started, true);
    }

    public bool IsViewed() => DoneFlags is { Count: > 0 } && DoneFlags.All(static key => !string.IsNullOrEmpty(key) && Prefs.GetBool(key, false, true));

    public void SetViewed(bool viewed) => DoneFlags.ForEach(key => Prefs.SetBool(key, viewed, true));

    /// <summary>The same slides; their words take these parameters.</summary>
    public SlideShowDialogContext With(params object[] parameters)
    {
        _slides.ForEach(slide => slide.Text.TextParameters = parameters);
        return this;
    }

    public void UnloadImages()
    {
        _slides.ForEach(static slide => slide.SpriteResource.Release(true));
        Hub.ReclaimMemory();
    }
}
