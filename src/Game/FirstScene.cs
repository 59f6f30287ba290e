using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Core;

namespace Vantro.Game;

/// <summary>What the client starts with: the whole game, or one of the sheets for developers.</summary>
internal static class FirstScene
{
    /// <summary>The game's own scene makes the hub, a sheet finds it there.</summary>
    public static void Open(string name = OrvexSceneNames.Master)
    {
        if (name != OrvexSceneNames.Master)
        {
            Hub.Init();
        }

        Scenes.Load(name);
    }
}
