using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Minigames;

[NotBuilt]
public class MinigamesManager
{
    public static MinigamesManager Instance { get; } = new();

    public bool IsFeatureEnabled => false;

    [NotBuilt] public void LaunchStage(string minigameConfigId, string stageConfigId, long stageEventId, bool retry) { }
    [NotBuilt] public void RestartStage() { }
    [NotBuilt] public void LaunchFirstAvailableTutorialStage() { }
    [NotBuilt] public bool IsMinigameTutorialActiveAndFeatureDisabled() => false;
    [NotBuilt] public void DisableMinigameTutorial() { }
    [NotBuilt] public void CompleteMinigameStage(string stageConfigId, int starRating, CallbackContainer<EventModel> callbacks) { }
}
