namespace Halvane;

/// <summary>Files by name. Any thread may ask.</summary>
public interface IAssetRepository
{
    /// <summary>Answers whether the file is kept now.</summary>
    bool StoreAsset(string nameWithExtension, byte[]? data);

    byte[]? GetAssetData(string nameWithExtension);
    bool ExistsAsset(string nameWithExtension);
    void CreateStoreDirectory();
}
