/*
 * Keeps localized texts for refused attacks as stored fields of a settings asset, each with a
 * getter. The getters hand out the stored object itself, so parameters that one caller sets on it
 * are still there for the next; set what a text needs each time before showing it.
 */
#nullable enable
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Scanning;

/// <summary>Why a target can't be engaged.</summary>
public class PreScanLocaleSettings : SettingsAsset
{
    [Stored] LocaleTextContext _cannotAttackSameAlliance = new();
    [Stored] LocaleTextContext _targetLevelTooLow = new();
    [Stored] LocaleTextContext _targetLevelTooHigh = new();
    [Stored] LocaleTextContext _targetInAnotherSystem = new();
    [Stored] LocaleTextContext _cannotLaunchContext = new();

    /// <summary>Gets the level that opens such fights.</summary>
    [Stored] LocaleTextContext _pvpLockedContext = new();

    public LocaleTextContext CannotAttackSameAlliance => _cannotAttackSameAlliance;
    public LocaleTextContext TargetLevelTooLow => _targetLevelTooLow;
    public LocaleTextContext TargetLevelTooHigh => _targetLevelTooHigh;
    public LocaleTextContext TargetInAnotherSystem => _targetInAnotherSystem;
    public LocaleTextContext CannotLaunchContext => _cannotLaunchContext;
    public LocaleTextContext PvPLockedContext => _pvpLockedContext;
}
