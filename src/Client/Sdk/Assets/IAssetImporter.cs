namespace Halvane;

/// <summary>Makes something of a file's bytes.</summary>
public interface IAssetImporter<out T>
{
    T? ImportAsset(byte[] assetData);
}
