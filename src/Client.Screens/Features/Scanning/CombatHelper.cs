namespace Vantro.Client.Utils;

/// <summary>What keeps the player from a fight.</summary>
public enum EngageBlockerState
{
    AllianceMember, PlayerBelowThreshold, TargetBelowThreshold, TargetTooLow, TargetTooHigh, StarbaseShielded, TargetOutsideSystem, ViewingOwnStarbase, CannotLaunch,
    NoError, TargetPlayerOnWaveDefense
}

public static class CombatHelper
{
    static CachedService<FleetService> _fleetService;

    /// <summary>The rules protect the target, which is no fault of the player's.</summary>
    public static bool IsSpared(BattleTargetData target) => GetTargetEngageBlocker(target) is EngageBlockerState.TargetBelowThreshold or EngageBlockerState.TargetTooLow;

    /// <summary>The rules don't forbid the fight, though the fleet may be far away or in need of repairs.</summary>
    public static bool IsFoe(BattleTargetData target) => GetTargetEngageBlocker(target) is EngageBlockerState.TargetOutsideSystem or EngageBlockerState.CannotLaunch or EngageBlockerState.NoError;

    public static EngageBlockerState GetTargetEngageBlocker(BattleTargetData context)
    {
        if (context.IsOwnStation)
            return EngageBlockerState.ViewingOwnStarbase;
        if (context.IsTargetFriend)
            return EngageBlockerState.AllianceMember;
        if (context.IsLocalPlayerBelowPVPThreshold)
            return EngageBlockerState.PlayerBelowThreshold;
        if (context.IsTargetBelowPVPThreshold)
            return EngageBlockerState.TargetBelowThreshold;
        if (context.IsTargetLevelTooLow)
            return EngageBlockerState.TargetTooLow;
        if (context.IsTargetLevelTooHigh)
            return EngageBlockerState.TargetTooHigh;
        if (context.IsShielded || context.IsCeaseFireShielded)
            return EngageBlockerState.StarbaseShielded;

        var isInReach = context.IsTargetSameSystem || context.IsArmadaAttackable || context.SelectedTargetFleet?.FleetState == FleetState.Mining;
        return !isInReach ? EngageBlockerState.TargetOutsideSystem
            : context.SelectedPlayerFleet?.PlayerFleetData?.CanLaunch == true ? EngageBlockerState.NoError
            : EngageBlockerState.CannotLaunch;
    }

    /// <summary>What needs no words leaves the tooltip as it is.</summary>
    /// <param name="pvpLockedDescription">In place of the usual words for a player whose own level is too low; gets the level as its parameter.</param>
    public static void SetEngageTargetButtonTooltipLocals(EngageBlockerState engageBlockerState, TooltipTrigger? tooltipTrigger,
        PreScanLocaleSettings? preScanLocaleSettings, BattleTargetData battleTargetData, LocaleTextContext? pvpLockedDescription)
    {
        if (tooltipTrigger == null || preScanLocaleSettings == null)
        {
            Debug.LogError(tooltipTrigger == null ? "tooltip is null" : "locale settings is null");
            return;
        }

        var words = engageBlockerState switch
        {
            EngageBlockerState.AllianceMember => battleTargetData.IsTargetSameAlliance ? preScanLocaleSettings.CannotAttackSameAlliance : preScanLocaleSettings.CannotAttackFriend,
            EngageBlockerState.TargetTooLow => preScanLocaleSettings.TargetLevelTooLow,
            EngageBlockerState.TargetTooHigh => preScanLocaleSettings.TargetLevelTooHigh,
            EngageBlockerState.TargetOutsideSystem => preScanLocaleSettings.TargetInAnotherSystem,
            EngageBlockerState.CannotLaunch => preScanLocaleSettings.CannotLaunchContext,
            EngageBlockerState.PlayerBelowThreshold => With(pvpLockedDescription ?? preScanLocaleSettings.PvPLockedContext),
            EngageBlockerState.TargetBelowThreshold => With(preScanLocaleSettings.TargetStillProtected),
            _ => null
        };
        if (words != null)
            tooltipTrigger.Description = words;

        LocaleTextContext With(LocaleTextContext text) => new(text)
        {
            TextParameters =
            [
                battleTargetData.IsStarbase ? _fleetService.Required.PVPStarbaseUnlockLevel
                : battleTargetData.IsFightForMine ? _fleetService.Required.MiningPVPUnlockLevel
                : _fleetService.Required.PVPShipOnShipUnlockLevel
            ]
        };
    }
}
