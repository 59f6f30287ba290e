/*
 * A new load begins as Downloading; Ready and Error end it.
 */
namespace Vantro.Client.AssetBundles;

public enum LoadOperationState
{
    Downloading, Loading, Ready, Error
}
