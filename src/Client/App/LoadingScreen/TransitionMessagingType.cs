namespace Vantro.Orvex.LoadingScreen;

/// <summary>What the loading screen says meanwhile.</summary>
public enum TransitionMessagingType
{
    Default, DownloadError
}
