namespace Halvane;

/// <summary>What the game can ask of the attribution package: nothing, as it works by itself.</summary>
public interface IAttributionApi;
