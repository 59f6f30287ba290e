using System;

namespace Halvane;

public class AssetsApi(IAssetRepositoryService repositoryService, IAssetImporter<Sprite> spriteImporter) : IAssetsApi
{
    public void DownloadAsset(string uri, Action<string?>? callback) => repositoryService.DownloadAssetData(uri, callback);
    public bool ExistsAsset(string assetName) => repositoryService.ExistsAsset(assetName);
    public Sprite? GetSprite(string fileName) => repositoryService.ImportAsset(fileName, spriteImporter);
}
