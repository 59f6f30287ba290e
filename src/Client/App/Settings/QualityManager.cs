/*
 * Gives fixed answers without measuring the device: level Auto, no preloading or
 * pre-instantiating, and memory that is always within the limit.
 */
namespace Vantro.Client.Core;

[NotBuilt]
public class QualityManager
{
    public static QualityManager Instance { get; } = new();

    public QualityManagerSetting QualitySetting => QualityManagerSetting.Auto;
    public bool IsLowMemoryDevice => false;
    public bool AllowPreload => false;
    public bool AllowPreInstantiate => false;

    public bool MemoryUsageWithinLimit() => true;
}
