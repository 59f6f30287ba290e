/*
 * Works out the price, duration and cooldown of an ability from its spec, the fleet's tier and the
 * fleet's stat modifiers, and leads the player from an order to its activation. TryGetDeployed
 * guards the figures for a FleetPlayerData, and TryGetAbilityCounterCost serves the checks on
 * counters. The public UseAbility packs the figures into an ActivatedAbility; the private one
 * picks a popup by cost type and hands it the activation as a callback. No path activates before
 * the popup has called back.
 */
using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.ActivatedAbilities;

/// <summary>What abilities cost and how long they last, and how the player orders them. Only fleets in space have prices.</summary>
public partial class ActivatedAbilityManager
{
    const int Agreed = 1;
    const int Declined = 0;

    /// <summary>The target of an ability that needs none.</summary>
    const long NoTarget = 1;

    /// <summary>
    /// Tier 1 gives the base value and each further tier adds the multiplier: base 100, multiplier
    /// 20 and tier 3 make 140. A negative result becomes 0.
    /// </summary>
    public static int CalculateByTier(int tier, int baseValue, int multiplier) => Math.Max(0, baseValue + multiplier * (tier - 1));

    public ActivatedAbilityCostType GetAbilityCostType(long abilityId) => SpecOf(abilityId)?.CostType ?? ActivatedAbilityCostType.UnknownAbilityCostType;

    /// <summary>Null for a fleet that can't do it now.</summary>
    public ResourceCostData? GetAbilityCost(FleetPlayerData? fleet, long abilityId)
    {
        if (!TryGetDeployed(fleet, abilityId, out var spec, out var deployed))
            return null;

        var amount = CalculateByTier(fleet!.Tier, spec.BaseCost, spec.CostTierMultiplier);
        // The modifier divides the price: 140 at 1.25 becomes 112. Null also comes back when the
        // resource service can't make a cost of it.
        return _resourcesService.Required.TryGetVolatileCost(spec.CostId, (long)Reduced(amount, Modifier(deployed, spec.ModCostPercent)), out var cost) ? cost : null;
    }

    public bool TryGetAbilityCounterCostId(long abilityId, out long costId)
    {
        // Any known ability yields its cost id, whatever its cost type; callers that need a
        // counter check the type through TryGetAbilityCounterCost.
        var spec = SpecOf(abilityId);
        costId = spec?.CostId ?? NoId;
        return spec != null;
    }

    public bool TryGetAbilityCounterCost(long fleetId, long abilityId, out long counterCost)
    {
        counterCost = 0;
        if (SpecOf(abilityId) is not { } spec || spec.CostType != ActivatedAbilityCostType.Counter)
            return false;

        // The plain base cost stays in the out value even when the next test returns false, so it
        // can be shown for a fleet that isn't deployed.
        counterCost = spec.BaseCost;
        // The pattern fails on a modifier of 0 and otherwise binds it. Here 0 means no result,
        // while GetAbilityCost goes on with the price unreduced.
        if (Deployments.GetDeployedFleet(fleetId) is not { } deployed || Modifier(deployed, spec.ModCostPercent) is not (not 0 and var modifier))
            return false;

        counterCost = (long)Reduced(CalculateByTier(deployed.Tier, spec.BaseCost, spec.CostTierMultiplier), modifier);
        return true;
    }

    /// <summary>
    /// False as well when the ability isn't paid with a counter, the fleet isn't deployed or the
    /// owner lacks that counter.
    /// </summary>
    public bool HaveEnoughCounterForAbility(IStatusCountersOwner statusCountersOwner, long fleetId, long abilityId) =>
        TryGetAbilityCounterCostId(abilityId, out var costId) && TryGetAbilityCounterCost(fleetId, abilityId, out var cost)
        && statusCountersOwner.TryGetStatusCounter(costId, out var counter) && counter >= cost;

    /// <summary>How near a fleet is to an ability that it has to earn, from 0 to 1.</summary>
    /// <param name="progressData">Used again when there is one.</param>
    public bool TryGetAbilityCounterNormalizedProgressData(long fleetId, IStatusCountersOwner statusCountersOwner, long abilityId, ref IProgressData? progressData)
    {
        if (!TryGetAbilityCounterCost(fleetId, abilityId, out var cost) || !TryGetAbilityCounterCostId(abilityId, out var costId)
            || !statusCountersOwner.TryGetStatusCounter(costId, out var counter))
            return false;

        // A cost of 0 counts as reached, which also avoids dividing by zero. Otherwise 10 of 40
        // gives 0.25, and 50 of 40 is clamped to 1.
        var current = cost == 0 ? 1 : (float)Math.Clamp(counter, 0, cost) / cost;
        // Refills a ProgressData that was passed in; null or another kind of progress data is
        // replaced by a new object.
        if (progressData is ProgressData known)
            (known.MinValue, known.MaxValue, known.CurrentValue) = (0, 1, current);
        else
            progressData = new ProgressData(current, 0, 1);
        return true;
    }

    /// <summary>Seconds for which it works.</summary>
    public long GetAbilityDuration(FleetPlayerData? fleet, long abilityId) => TryGetDeployed(fleet, abilityId, out var spec, out var deployed)
        ? (long)((Modifier(deployed, spec.ModDurationInt) + CalculateByTier(fleet!.Tier, spec.Duration, spec.DurationTierMultiplier) - 1) * Modifier(deployed, spec.ModDurationPercent))
        : 0;

    public TimeSpan GetPredictedAbilityCooldownTimeSpan(FleetPlayerData? fleet, long abilityId)
    {
        if (!TryGetDeployed(fleet, abilityId, out var spec, out var deployed))
            return TimeSpan.Zero;

        var cooldown = CalculateByTier(fleet!.Tier, spec.Cooldown, spec.CooldownTierMultiplier);
        // A modifier above 0 divides the cooldown and the fraction is cut off: 100 seconds at 1.5
        // become 66, where a price of 100 would round to 67. Zero or less leaves the cooldown as
        // it is.
        return TimeSpan.FromSeconds(Modifier(deployed, spec.ModCooldownPercent) is > 0 and var modifier ? Math.Truncate(1 / modifier * cooldown) : cooldown);
    }

    /// <summary>Null when the ability is ready.</summary>
    public TimerDataContext? GetRemainingCooldownContext(EntityType entityType, long entityId, long activatedAbilityId) =>
        Abilities.TryGetActivatedAbilityCooldown(entityType, entityId, GetActivatedAbilityType(activatedAbilityId), out var cooldown) ? cooldown.Timer : null;

    /// <summary>Asks the player first. Whoever thinks better of it is told 0 as the result.</summary>
    /// <param name="targetFleet">Null for an ability that the fleet uses on itself.</param>
    public void UseAbility(FleetPlayerData selectedFleet, long abilityId, FleetDeployedData? targetFleet, CallbackContainer<int>? callbackContainer, BattleTargetData? battleTargetData)
    {
        // Decides whether a price is looked up at all. Abilities of other cost types get null cost
        // data.
        var costType = GetAbilityCostType(abilityId);
        UseAbility(new ActivatedAbility(selectedFleet.ID, EntityType.DeployedFleet, abilityId, GetActivatedAbilityType(abilityId), GetAbilityDuration(selectedFleet, abilityId),
            costType == ActivatedAbilityCostType.Resource ? GetAbilityCost(selectedFleet, abilityId) : null, costType, callbackContainer, targetFleet?.ID ?? NoTarget,
            EntityType.DeployedFleet), battleTargetData);
    }

    void UseAbility(ActivatedAbility ability, BattleTargetData? battleTargetData)
    {
        void Activate() => Abilities.ActivateAbility(ability);

        // Has to come before the test for missing cost data: a counter ability has none and would
        // be declined there.
        if (ability.ActivatedAbilityCostType == ActivatedAbilityCostType.Counter)
        {
            // Without target data this is false, so the warning below never gets a null target.
            var isAttack = battleTargetData?.TargetIsOtherPlayer == true && _shipAbilitiesSettings.DoesAbilityRemovePeaceShield(ability.AbilityId);
            // For an attack the popup's confirmation leads to the shield warning first, and that
            // one gets the activation.
            MessageUtility.ShowCounterTypeAbilityConfirmationPopup(ability.AbilityId, isAttack ? () => WarnAboutShield(battleTargetData!, Activate) : Activate);
        }
        else if (ability.ActivatedAbilityCostType != ActivatedAbilityCostType.Resource || ability.CostData == null)
        {
            // The fleet or the price has gone meanwhile.
            ability.CallbackContainer?.OnSuccess?.Invoke(Declined);
        }
        else if (ability.CostData.Cost.Amount == 0)
        {
            // The ability carries just the fleet's id, so the fleet is looked up again for the
            // cooldown that the popup shows in place of a price.
            var fleet = Fleets.GetFleetPlayerData(ability.EntityId);
            MessageUtility.ShowFreeAbilityConfirmationPopup(ability.AbilityId, GetPredictedAbilityCooldownTimeSpan(fleet, ability.AbilityId), Activate);
        }
        else
        {
            // An ability without a target counts as aimed at the player's own ship.
            UIManager.Instance.ShowActionPromptPopupViewController(new ActionCostContext(ability.EntityId, ability.TargetId,
                ability.TargetId == NoTarget || Fleets.IsPlayerFleet(ability.TargetId), ability.ActivatedAbilityType, ability.CostData, ability.Duration, ability.AbilityId,
                outcome =>
                {
                    // Any outcome but 1 is a refusal, and it is reported through OnSuccess with 0.
                    if (outcome == Agreed)
                        Activate();
                    else
                        ability.CallbackContainer?.OnSuccess?.Invoke(Declined);
                }));
        }
    }

    static void WarnAboutShield(BattleTargetData target, Action activate)
    {
        // The warning appears while the starbase is shielded or a cease-fire is active. Without
        // starbase data the pattern doesn't match and the ability is activated at once.
        if (Client.Core.OrvexApp.Service<StarbaseService>().PlayerStarbaseData is { Shielded: true } or { IsCeaseFireActive: true })
            Fleets.ShowLoseBubbleMessage(activate, false, null, target.SelectedTargetFleet?.Hull?.PeaceShieldDownWhenAttacked == true, FleetsManager.IsThere(target));
        else
            activate();
    }

    /// <summary>
    /// True means that the fleet, the spec and the deployed fleet are all there, which is why
    /// callers may write fleet! afterwards.
    /// </summary>
    bool TryGetDeployed(FleetPlayerData? fleet, long abilityId, [NotNullWhen(true)] out ActivatedAbilitySpec? spec, [NotNullWhen(true)] out FleetDeployedData? deployed)
    {
        (spec, deployed) = (null, null);
        // The pattern also turns away a null fleet, before HasAbility gets it.
        if (fleet is not { IsDeployed: true, HasShip: true } || !HasAbility(fleet, abilityId))
            return false;

        (spec, deployed) = (SpecOf(abilityId), Deployments.GetDeployedFleet(fleet.ID));
        // The IsDeployed flag isn't enough, because the modifiers are read from the deployed
        // fleet, and its lookup can give null.
        return spec != null && deployed != null;
    }

    /// <summary>Rounded to seven figures, as the server does.</summary>
    static double Modifier(FleetDeployedData fleet, int type) => (double)(decimal)fleet.GetStatModifier((ClientModifierType)type);

    /// <summary>
    /// Zero means no modifier and avoids the division. Halves round away from zero: 5 at 2 gives
    /// 2.5 and so 3. A modifier below 1 raises the amount.
    /// </summary>
    static double Reduced(int amount, double modifier) => modifier == 0 ? amount : Math.Round(amount * (float)(1 / modifier), MidpointRounding.AwayFromZero);
}
