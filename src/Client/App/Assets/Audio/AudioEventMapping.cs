namespace Vantro.Client.Audio;

/// <summary>What is heard when something happens in the game: a sound, or another music.</summary>
public class AudioEventMapping
{
    [Stored] public HashedGameEvent GameEvent = new();
    [Stored] public string FabricEvent = "";

    /// <summary>The part that plays from now on: of the switch that hears <see cref="FabricEvent"/>, and without one of the music.</summary>
    [Stored] public string FabricSwitchComponent = "";
}
