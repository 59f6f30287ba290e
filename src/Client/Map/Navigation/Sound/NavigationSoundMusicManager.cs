using Vantro.Client.Core;
using Vantro.Engine;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationSoundMusicManager : Behaviour
{
    public static void PlayNavigationMoodSFX(GameEvents moodSFX, GameEvents threatSFX)
    {
    }
}
