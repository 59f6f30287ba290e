using System;
using System.Collections;

namespace Vantro.Client.Core;

/// <summary>Which of the features that a build may leave out are in. None until the assets say so.</summary>
public class FeatureFlags
{
    const string FeatureSetKey = "feature_set";

    Features[] _supportedFeatures = [];

    public FeatureFlags() => AssetLookupManager.DidRegisterAssetIndexes += KickOffFeatureFlagLoading;

    public bool Contains(Features feature) => Array.IndexOf(_supportedFeatures, feature) >= 0;

    public void LoadedFlags(FeatureSetObject obj) => _supportedFeatures = obj.SupportedFeatures;

    void KickOffFeatureFlagLoading() => LoadFeatureFlags().RunApart();

    IEnumerator LoadFeatureFlags()
    {
        if (AssetDefinition.Find<AppConfigAssetBundleDefinition>(FeatureSetKey) is { } definition)
            yield return definition.Resource.LoadAndWaitUntilDone<FeatureSetObject>(LoadedFlags, this);
    }
}
