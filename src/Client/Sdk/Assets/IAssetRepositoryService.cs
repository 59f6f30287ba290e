using System;

namespace Halvane;

public interface IAssetRepositoryService
{
    /// <summary>Null for what isn't kept.</summary>
    T? ImportAsset<T>(string nameWithExtension, IAssetImporter<T> importer) where T : class;

    /// <inheritdoc cref="IAssetsApi.DownloadAsset"/>
    void DownloadAssetData(string uri, Action<string?>? callback);

    bool ExistsAsset(string nameWithExtension);
}
