using System;

namespace Halvane;

public interface IAssetsApi
{
    /// <param name="callback">Gets the name under which the file is kept, or null when there is none.</param>
    void DownloadAsset(string uri, Action<string?>? callback);

    bool ExistsAsset(string assetName);

    /// <summary>Null for what isn't kept, or is no picture.</summary>
    Sprite? GetSprite(string fileName);
}
