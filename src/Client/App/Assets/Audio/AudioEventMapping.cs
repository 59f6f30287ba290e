using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.Audio;

/// <summary>What is heard when something happens in the game: a sound, or another music.</summary>
public class AudioEventMapping
{
    [Stored] public HashedGameEvent GameEvent = new();
    [Stored] public string FabricEvent = "";

    /// <summary>The piece of music; goes before the sound.</summary>
    [Stored] public string FabricSwitchComponent = "";
}
