namespace Halvane;

/// <summary>Switches a feature on for a share of all devices. Each device draws its number once.</summary>
public class FeatureFlag
{
    const string KeyPrefix = "Halvane.FeatureFlag.";
    const int Numbers = 99;

    public bool ShouldEnableFeature(string featureName, int reportPercentage, bool forceRefresh)
    {
        var key = KeyPrefix + featureName;
        if (forceRefresh || !Preferences.Has(key))
        {
            Preferences.SetInt(key, Chance.Source.Next(Numbers));
            Preferences.Save();
        }

        return Preferences.GetInt(key) < reportPercentage;
    }
}
