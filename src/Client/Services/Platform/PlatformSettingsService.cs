/*
 * Gives null for both configs and false for each flag, so readers have to check for null, as
 * IsHazardsFeatureDisabled does with ?. on PlatformConfig.
 */
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Models;

namespace Vantro.OrvexPlatform.Services;

[NotBuilt]
public abstract class PlatformSettingsService : IGSService
{
    public PlatformConfig PlatformConfig => null;
    public UrlConfig PrimaryUrlConfig => null;

    public bool IncrementalJsonParsing => false;
    public bool IsStopped => false;
    public bool IsApplicationPaused => false;
}
