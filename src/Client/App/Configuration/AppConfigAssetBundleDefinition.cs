namespace Vantro.Client.Core;

/// <summary>A setting of the build that ships as an asset.</summary>
public class AppConfigAssetBundleDefinition : AssetDefinition;
