namespace Vantro.Orvex.Videos;

/// <summary>How a film fills its room.</summary>
public enum VideoAspectRatio
{
    NoScaling, FitVertically, FitHorizontally, FitInside, FitOutside, Stretch
}
