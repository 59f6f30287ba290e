/*
 * Keeps the stored armada sections and finds the one for a given armada.
 */
using System;

namespace Vantro.Orvex.Armadas;

public class ArmadaGroupSettings : SettingsAsset
{
    [Stored] ArmadaGroupSetting[] _armadaGroupSettings = [];

    public ArmadaGroupSetting[] GroupSettings => _armadaGroupSettings;

    /// <summary>
    /// The first match in stored order wins; without a target or a match the result is null.
    /// </summary>
    public ArmadaGroupSetting? GetGroupSettingForArmadaAttack(ArmadaAttack armadaAttack) =>
        Array.Find(_armadaGroupSettings, group => armadaAttack.Target is { } target && Array.IndexOf(group.ArmadaTargetTypes, target.Type) >= 0);
}
