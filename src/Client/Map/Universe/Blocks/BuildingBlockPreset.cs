namespace Vantro.Orvex.Universe;

/// <summary>Marks one arrangement of places for the pieces of the universe; a scene has several, and the seed chooses.</summary>
public class BuildingBlockPreset : Behaviour;
