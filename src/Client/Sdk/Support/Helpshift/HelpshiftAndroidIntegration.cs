/*
 * Adapts the mobile integration to Android by overriding the app id and the install options that
 * InitHelpshift asks for.
 */
using System.Collections.Generic;

namespace Halvane;

public class HelpshiftAndroidIntegration(IHelpshiftConfig helpshiftConfig, HelpshiftEventService eventService, IHelpshiftSdk helpshiftSdk)
    : HelpshiftMobileIntegration(helpshiftConfig, eventService, helpshiftSdk)
{
    /// <summary>
    /// An empty or null Android id falls back to the common app id.
    /// </summary>
    public override string GetHelpshiftAppId() => Config.HelpshiftAndroidAppId is { Length: > 0 } own ? own : base.GetHelpshiftAppId();

    protected override Dictionary<string, object> CreateHelpshiftInstallConfig() =>
        new(base.CreateHelpshiftInstallConfig()) { ["screenOrientation"] = Config.AndroidScreenOrientation };
}
