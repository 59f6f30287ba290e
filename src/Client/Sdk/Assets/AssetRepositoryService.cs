using System;
using System.IO;

namespace Halvane;

/// <summary>Fetches files by their address and keeps each under its last part.</summary>
public class AssetRepositoryService : IAssetRepositoryService
{
    readonly IAssetRepository _fileRepository;
    readonly IAssetDownloader _assetDownloader;
    readonly IBackgroundWork _backgroundWork;

    public AssetRepositoryService(IAssetRepository fileRepository, IAssetDownloader assetDownloader, IBackgroundWork backgroundWork)
    {
        (_fileRepository, _assetDownloader, _backgroundWork) = (fileRepository, assetDownloader, backgroundWork);
        _fileRepository.CreateStoreDirectory();
    }

    public T? ImportAsset<T>(string nameWithExtension, IAssetImporter<T> importer) where T : class =>
        GetFileData(nameWithExtension) is { } data ? importer.ImportAsset(data) : null;

    public bool ExistsAsset(string nameWithExtension) => _fileRepository.ExistsAsset(nameWithExtension);

    public byte[]? GetFileData(string nameWithExtension) => _fileRepository.GetAssetData(nameWithExtension);

    public void DownloadAssetData(string uri, Action<string?>? callback)
    {
        var name = uri[(uri.LastIndexOf('/') + 1)..];
        if (!Uri.TryCreate(uri, UriKind.Absolute, out var address) || !(address.IsFile ? IsOwn(address.LocalPath) : address.Scheme is "http" or "https"))
            Fail();
        else if (address.IsFile)
            Store(() => File.ReadAllBytes(address.LocalPath));
        else
            _assetDownloader.DownloadFromURL(address.AbsoluteUri, bytes => Store(() => bytes), Fail);

        void Store(Func<byte[]> read)
        {
            var isStored = false;
            _backgroundWork.ScheduleBackgroundWork(() => isStored = _fileRepository.StoreAsset(name, read()), () => callback?.Invoke(isStored ? name : null));
        }

        void Fail()
        {
            ZRLogger.LogWarning("[Assets] Failed to download from: " + uri);
            callback?.Invoke(null);
        }
    }

    /// <summary>Servers name these addresses, and the player's other files are none of their business.</summary>
    static bool IsOwn(string path) => IsBelow(path, AppInfo.DataFolder) || IsBelow(path, AppInfo.CacheFolder) || IsBelow(path, AppInfo.PackageFolder);

    static bool IsBelow(string path, string folder) =>
        Path.GetFullPath(path).StartsWith(Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar, StringComparison.Ordinal);
}
