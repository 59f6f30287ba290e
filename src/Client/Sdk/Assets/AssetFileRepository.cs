using System;
using System.IO;
using System.Threading;

namespace Halvane;

public class AssetFileRepository : IAssetRepository
{
    const string Unfinished = ".part";

    readonly string _fileStoragePath;
    readonly ErrorReporterManager _errors;
    readonly Lock _lockObj = new();

    /// <param name="fileStoragePath">Below the folder of the player's data.</param>
    public AssetFileRepository(string fileStoragePath, ErrorReporterManager errors)
    {
        (_fileStoragePath, _errors) = (Path.GetFullPath(Path.Combine(AppInfo.DataFolder, fileStoragePath)), errors);
        CreateStoreDirectory();
    }

    public bool StoreAsset(string nameWithExtension, byte[]? data)
    {
        if (data is not { Length: > 0 })
        {
            _errors.Log($"[AssetFileRepository] Data provided for file {nameWithExtension} to cache repository is null");
            return false;
        }

        lock (_lockObj)
        {
            try
            {
                var path = PathOf(nameWithExtension) ?? throw new ArgumentException("Not the name of a file.");
                if (File.Exists(path))
                    _errors.Log($"[AssetFileRepository] File {nameWithExtension} already exists on the cache repository, it will be replaced.");
                // A full disk must not leave half a picture.
                File.WriteAllBytes(path + Unfinished, data);
                File.Move(path + Unfinished, path, true);
                return true;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
            {
                _errors.ReportException(e, $"[AssetFileRepository] Exception creating file {nameWithExtension}", null);
                return false;
            }
        }
    }

    public byte[]? GetAssetData(string nameWithExtension)
    {
        lock (_lockObj)
            return PathOf(nameWithExtension) is { } path && File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    public bool ExistsAsset(string nameWithExtension)
    {
        lock (_lockObj)
            return File.Exists(PathOf(nameWithExtension));
    }

    public void CreateStoreDirectory()
    {
        lock (_lockObj)
            Directory.CreateDirectory(_fileStoragePath);
    }

    /// <summary>Null for what would lead out of the folder: servers choose these names.</summary>
    string? PathOf(string name) =>
        name is "" or "." or ".." || name.AsSpan().IndexOfAny('/', '\\', '\0') >= 0 ? null : Path.Combine(_fileStoragePath, name);
}
