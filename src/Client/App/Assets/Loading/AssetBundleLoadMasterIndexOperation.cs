/*
 * Loads the index as raw bytes, parses them and passes the result to the callback before the
 * operation finishes.
 */
using System;
using System.IO;

namespace Vantro.Client.AssetBundles;

/// <summary>Loads the server's index and hands it to the manager.</summary>
public class AssetBundleLoadMasterIndexOperation(AssetBundleIndex bundle, Action<AssetBundleMasterIndex> onLoaded)
    : AssetBundleLoadAssetOperation(bundle, [bundle], bundle.Name, new AssetKey(0, typeof(byte[])))
{
    protected override void TakeAsset()
    {
        try
        {
            // The callback runs inside the try as well, so an IOException from it also ends the
            // load as failed.
            onLoaded(new AssetBundleMasterIndex(BundleIndex.Read(Request?.Asset as byte[] ?? [])));
            Finish();
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or ArgumentException)
        {
            Fail("The index can't be read: " + exception.Message);
        }
    }
}
