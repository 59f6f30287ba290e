/*
 * Files the settings assets by string key, such as "feature_set" in FeatureFlags.
 */
namespace Vantro.Client.Core;

public class AppConfigAssetBundleIndex : AssetIndex<AppConfigAssetBundleDefinition>
{
    public override KeyTypes PrimaryKey => KeyTypes.String;
}
