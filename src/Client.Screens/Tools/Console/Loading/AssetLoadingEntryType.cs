namespace Vantro.Client.Tools;

public enum AssetLoadingEntryType
{
    StartSectionChange, EndSectionChange, AllAssetLoad, BlockingAssetLoad
}
