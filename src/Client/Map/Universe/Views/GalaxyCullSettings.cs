namespace Vantro.Client.Core;

public class GalaxyCullSettings : SettingsAsset
{
    [Stored] public GalaxyCullDistance[] Settings = [];

    /// <summary>Null for a level that has none.</summary>
    public GalaxyCullDistance? GetSetting(QualityManagerSetting level)
    {
        // Each frame asks for all scenery, so this makes nothing.
        foreach (var band in Settings)
        {
            if (band.QualityLevel == level)
                return band;
        }

        return null;
    }
}
