namespace Vantro.Orvex.Universe;

/// <summary>What a mine of a resource looks like, and what a rich one does.</summary>
public class MiningNodesDefinition : AssetDefinition
{
    [Stored] AssetBundleResource _resourceHighRate = new();

    public AssetBundleResource ResourceHighRate => _resourceHighRate;

    public override void Release()
    {
        _resourceHighRate.Release(true);
        base.Release();
    }
}
