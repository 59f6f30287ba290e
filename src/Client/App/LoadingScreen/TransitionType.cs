namespace Vantro.Orvex.LoadingScreen;

/// <summary>Why somebody asks for the loading screen.</summary>
public enum TransitionType
{
    None = -1, SceneLoad, DirectorNotDownloaded, DirectorNotInstantiated, DirectorNotActive
}
