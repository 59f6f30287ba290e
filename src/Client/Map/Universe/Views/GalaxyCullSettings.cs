using System;
using Vantro.Engine;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Client.Core;

public class GalaxyCullSettings : SettingsAsset
{
    [Stored] public GalaxyCullDistance[] Settings = [];

    /// <summary>Null for a level that has none.</summary>
    public GalaxyCullDistance? GetSetting(QualityManagerSetting level) => Array.Find(Settings, band => band.QualityLevel == level);
}
