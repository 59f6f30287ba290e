using System;

namespace Vantro.Orvex.Videos;

/// <summary>How a screen shows its film.</summary>
[Serializable]
public class VideoContext
{
    /// <summary>The film can be skipped.</summary>
    [Stored] public bool ShowSkipOption = true;

    /// <summary>But only once everything has been fetched that the game needs next.</summary>
    [Stored] public bool WaitDownloadToSkip;
    [Stored] public bool PlayOnAwake;
    [Stored] public bool WaitForFirstFrame = true;
    [Stored] public bool Loop;
    [Stored] public bool SkipOnDrop = true;
    [Stored] public VideoAspectRatio VideoAspectRatio = VideoAspectRatio.FitOutside;
}
