using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>Protects the player's station for a while, but not during an own attack.</summary>
public partial class InventoryManager
{
    const int ShieldCategory = (int)GameEvents.UI_JOB_BUTTON_SHIELD;

    /// <param name="forceApply">Whether the player agrees to replace the present shield, or to a short one.</param>
    public void UsePeaceShield(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, bool forceApply)
    {
        if (IsSuspendedByServerClash() || target is not InventoryItem token || IsHeldByChestSummary(token) || IsSoldOut(token) || !CheckForPendingBattle())
            return;

        var duration = TimeSpan.FromSeconds((double)token.ResourceSpec.PeaceShieldParams.DurationInSeconds);
        if (!Station.IsShielded || forceApply)
        {
            WhereAllowed(() =>
            {
                var isAsking = !forceApply && !CostHelperUtility.IsBeyondMeans(costs) && AskWhetherToLoseShield(Station.GetStarbaseAddress(), duration, Agree);
                if (isAsking || !CostUtility.Pay(token, type, index, costs, behaviourMask, () => RequestUsePeaceShield(token)))
                    ReleaseShieldButtons();
            });
            return;
        }

        var remaining = Station.GetShield()?.GetRemainingTimespan() ?? TimeSpan.Zero;
        // The server wants a gain of a minute.
        if (remaining > duration - TimeSpan.FromMinutes(1))
        {
            ShowCannotActivatePeaceShield(_localeSettings!.PeaceShieldCannotActivateDescription);
            return;
        }

        var question = MessageBoxContext.Message(_localeSettings!.PeaceShieldAlreadyActiveTitle, new LocaleTextContext(_localeSettings.PeaceShieldAlreadyActiveDescription)
        {
            TextParameters = [LocaleUtilities.LocalizeTimeBriefly((long)remaining.TotalMilliseconds), LocaleUtilities.LocalizeTimeBriefly((long)duration.TotalMilliseconds)]
        });
        (question.ButtonMode, question.ButtonColorMode) = (MessageBox.ButtonLayoutMode.OkCancel, MessageBox.ButtonColorMode.NavyGreen);
        WhereAllowed(() =>
        {
            ReleaseShieldButtons();
            if (CostHelperUtility.IsBeyondMeans(costs))
                MessageUtility.ShowCannotAffordHardCost();
            else
                question.Ask(() =>
                {
                    if (!AskWhetherToLoseShield(Station.GetStarbaseAddress(), duration, Agree))
                        Agree();
                });
        });

        void Agree() => UsePeaceShield(token, type, index, costs, behaviourMask, true);
    }

    /// <summary>Says so when a fight is on or one of the player's fleets is out to begin one. True when there is none.</summary>
    public bool CheckForPendingBattle()
    {
        if (Station.GetLocalUserStarbase()?.State != StarbaseState.BATTLING && !DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.LocalPlayer).Any(IsOutToFightAPlayer))
            return true;

        ShowCannotActivatePeaceShieldDueToPendingBattleMessage();
        return false;
    }

    /// <summary>Only the alliance that holds the territory is safe there.</summary>
    public bool CanActivatePeaceShieldInTerritory(TerritoryOwner? territoryOwner) =>
        territoryOwner is { OwnerId: not 0 } && LocalPlayer.Alliance?.Id == territoryOwner.OwnerId;

    /// <summary>The server refuses a truce for the same.</summary>
    static bool IsOutToFightAPlayer(FleetDeployedData fleet) => fleet.ActiveArmadaAttack is { Target.Type: not ArmadaTargetType.Fleet }
        || fleet.ActiveCourse?.Course is { IsWar: true }
        // Whoever names no opponent attacks a station.
        || fleet is { CurrentlyBattling: true, DeployedFleet.ClientBattleOpponentFleetId: null };

    /// <summary>While servers are at war no shield holds in systems of that level.</summary>
    public bool IsPeaceShieldSuspended(out long level) => TimeUntilSuspension(Station.GetStarbaseAddress(), out level) <= TimeSpan.Zero;

    /// <summary>Asks first where a shield that is to last so long would fall before its time.</summary>
    /// <returns>False when it lasts, so that there was nothing to ask.</returns>
    public bool AskWhetherToLoseShield(NodeAddress place, TimeSpan duration, Action onYes)
    {
        var texts = _serverClashPeaceShieldLocales;
        if (texts == null || TimeUntilSuspension(place, out var level) is not { } wait || wait > TimeSpan.Zero && wait >= duration)
            return false;

        var description = wait > TimeSpan.Zero
            ? new LocaleTextContext(texts.LoseShieldSoonPopupDescriptionContext) { TextParameters = [level, LocaleUtilities.LocalizeTimeBriefly((long)wait.TotalMilliseconds)] }
            : new LocaleTextContext(texts.LoseShieldRelocatePopupDescriptionContext) { TextParameters = [level] };
        MessageBox.Show(MessageBoxContext.Question(texts.LoseShieldRelocatePopupTitleContext, description, onYes));
        return true;
    }

    /// <returns>Null when no shield there is in danger.</returns>
    TimeSpan? TimeUntilSuspension(NodeAddress place, out long level)
    {
        level = Specs.GetPeaceShieldConfigs()?.SuspendSystemLevel ?? 0;
        return OrvexApp.Service<GameWorldService>().TryGetGalaxyNode(place, out var node) && node.Level >= level ? TournamentManager.Instance.TimeUntilServerClash() : null;
    }

    bool IsSuspendedByServerClash()
    {
        if (!IsPeaceShieldSuspended(out var level))
            return false;

        if (_serverClashPeaceShieldLocales != null)
        {
            Hub.ErrorDialogMan.AddError(_serverClashPeaceShieldLocales.CanNotUseShieldDuringKvkPopupTitleContext,
                new LocaleTextContext(_serverClashPeaceShieldLocales.CanNotUseShieldDuringKvkPopupDescriptionContext) { TextParameters = [level] });
        }

        return true;
    }

    /// <summary>In a territory only those who hold it get any further. The buttons are busy until then.</summary>
    void WhereAllowed(Action goOn)
    {
        SemaphoreManager.RaiseSemaphore(ShieldCategory);
        if (!Territories.TryGetTerritoryForSystem(Station.GetStarbaseAddress().System, out var territory))
            goOn();
        else if (Territories.TryGetTerritoryOwnerData(territory.TerritoryId, out var known))
            Decide(known);
        else
            Territories.RequestTerritoryOwnerData(territory.TerritoryId, new CallbackContainer<TerritoryOwner>(Decide, _ => ReleaseShieldButtons()));

        void Decide(TerritoryOwner owner)
        {
            if (CanActivatePeaceShieldInTerritory(owner))
                goOn();
            else
                HandleCannotActivatePeaceShieldInTerritory();
        }
    }

    void HandleCannotActivatePeaceShieldInTerritory()
    {
        ShowCannotActivatePeaceShield(_localeSettings!.PeaceShieldCannotActivateTerritoryCaptureDescription);
        ReleaseShieldButtons();
    }

    void RequestUsePeaceShield(InventoryItem token) => Station.UsePeaceShield(token.ResourceData, new CallbackContainer<int>(result =>
    {
        MarkUseFromChestSummary(token);
        UsePeaceShieldOnSuccessHandler(result);
    }, _ => ReleaseShieldButtons()));

    void UsePeaceShieldOnSuccessHandler(int result)
    {
        ReleaseShieldButtons();
        PeaceShieldUsed();
    }

    void ShowCannotActivatePeaceShieldDueToPendingBattleMessage() => ShowCannotActivatePeaceShield(_localeSettings!.PeaceShieldCannotActivatePendingBattleDescription);

    void ShowCannotActivatePeaceShield(LocaleTextContext reason)
    {
        var box = MessageBoxContext.Message(_localeSettings!.PeaceShieldCannotActivateTitle, reason);
        (box.ButtonMode, box.CustomButtonLeftKey) = (MessageBox.ButtonLayoutMode.Custom, _localeSettings.PeaceShieldCannotActivateButton);
        MessageBox.Show(box);
    }

    static void ReleaseShieldButtons() => SemaphoreManager.ClearSemaphore(ShieldCategory);
}
