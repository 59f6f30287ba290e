namespace Vantro.Orvex.Factions;

/// <summary>Opens the factions at one of them.</summary>
public class FactionMainSceneArgs(long jumpToFactionId) : SceneData
{
    public const string FactionMainSceneKey = "FactionMainSceneArgs";

    public long JumpToFactionID { get; } = jumpToFactionId;

    /// <summary>What the section needs to open there.</summary>
    public static SceneArgs For(long factionId) => new() { [FactionMainSceneKey] = new FactionMainSceneArgs(factionId) };
}
