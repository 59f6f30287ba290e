namespace Vantro.Client.Core;

/// <summary>The features that a build has.</summary>
public class FeatureSetObject : SettingsAsset
{
    [Stored] Features[] _supportedFeatures = [];

    public Features[] SupportedFeatures => _supportedFeatures;

    public bool Contains(Features feature) => _supportedFeatures.Contains(feature);
}
