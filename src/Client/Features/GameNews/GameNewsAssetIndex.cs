namespace Vantro.Orvex.GameNews;

/// <summary>Pictures of articles that ship with the game, by the name that the articles give them.</summary>
public class GameNewsAssetIndex : AssetIndex<GameNewsAssetDefinition>;

public class GameNewsAssetDefinition : AssetDefinition
{
    [Stored(Optional = true)] AssetBundleResource CustomMaterial = new();
}
