namespace Vantro.Orvex.Navigation;

/// <summary>A system that may not be looked into isn't an error to show: the map leaves it.</summary>
public class DeepSpaceGsErrorHandler(NavigationManager navigationManager) : IGSErrorHandler
{
    const int Code = 7;

    public void OnGSError(GSError error)
    {
        PlatformLogger.Log(error);
        navigationManager.DeepSpaceError();
    }

    /// <summary>True for a look from outside. Whoever is in the map already gets the same code in the category "game_world".</summary>
    public static bool IsDeepSpaceError(GSError? error) => error is { Category: "peek_game_world", Code: Code };
}
