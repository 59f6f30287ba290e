namespace Vantro.Orvex.Shop;

/// <summary>Leads to the offers of one bucket, under <see cref="ShopSceneManager.ShopBucketSceneArgumentsKey"/>.</summary>
public class ShopBucketSceneArguments : SceneData
{
    public required BundleBucket BundleBucket { get; init; }
    public ShopCategory ShopCategory { get; init; }
}
