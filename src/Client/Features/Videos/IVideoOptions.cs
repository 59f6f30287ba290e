namespace Vantro.Orvex.Videos;

/// <summary>How films are played, and how far the present one is.</summary>
public interface IVideoOptions
{
    /// <summary>What the film shows now; null before it is prepared.</summary>
    Texture? TargetTexture { get; }

    /// <summary>Whether it begins as soon as it can.</summary>
    bool PlayOnAwake { get; set; }

    /// <summary>The clock starts with the first picture.</summary>
    bool WaitForFirstFrame { get; set; }

    /// <summary>Leaves out pictures that come too late.</summary>
    bool SkipOnDrop { get; set; }
    bool Loop { get; set; }
    VideoAspectRatio VideoAspectRatio { get; set; }

    /// <summary>Setting it jumps there.</summary>
    long Frame { get; set; }
    bool IsPrepared { get; }
    bool IsPlaying { get; }
    bool IsPaused { get; }
    ulong FrameCount { get; }

    /// <summary>Pictures in a second of the film.</summary>
    float FrameRate { get; }
}
