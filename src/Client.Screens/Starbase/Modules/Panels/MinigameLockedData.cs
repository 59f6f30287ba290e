namespace Vantro.Orvex.Starbase;

/// <summary>Up to which level players find the games within the game in their stations.</summary>
public class MinigameLockedData
{
    public int GetMaxLevel()
    {
        if (Hub.App.Services.GetService<PlatformSettingsService>() is not { } settings)
            Debug.LogError("Minigames Main Access: Platform settings are not initialized");
        else if (settings.PlatformConfig?.FeaturesConfig?.MinigamesConfig is not { } games)
            Debug.LogError("Minigames Main Access: Minigames config is not setup");
        else
            return games.MainAccessMaxLevel;
        return 0;
    }
}
