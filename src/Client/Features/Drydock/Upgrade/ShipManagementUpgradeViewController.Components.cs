using System;
using System.Linq;

namespace Vantro.Orvex.ShipManagement;

/// <summary>The parts of the ship, and what they would become.</summary>
public partial class ShipManagementUpgradeViewController
{
    static readonly StatType[] Judged = [StatType.Attack, StatType.Defense, StatType.Health];

    /// <summary>Finds out for each part what the next one costs, and celebrates a ship that has become better since.</summary>
    void CalculateComponents(bool showComponentVFX)
    {
        var (parts, places) = (CanvasContext.UpgradeableComponentList, Ship.Hull?.ComponentIndices);
        var entry = 0;
        for (var slot = 0; slot < (Ship.Components?.Count ?? 0); slot++)
        {
            if (Ship.Components![slot] is not { } part || places == null || !places.Contains(slot))
                continue;

            var upgrade = part.UpgradeIds.Count == 0 ? null : _specServiceCache.Required.SearchForSpec(part.UpgradeIds[0]);
            var blueprint = upgrade == null ? null : _specServiceCache.Required.GetBlueprintSpecByOutputId(upgrade.Id);
            if (upgrade != null && blueprint == null)
                Debug.LogErrorFormat("ShipManagementUpgradeViewController::CalculateComponents – Cannot find upgrade blueprint matching ID {0}! Skipping costs for this this slot ({1}).",
                    upgrade.Id, slot);

            // A new one gets its ship before its price, so that it doesn't celebrate that it is there.
            if (entry == parts.Count)
                parts.Add(new ComponentUpgradeContext { Spec = part, Ship = Ship });
            var context = parts[entry];
            (context.SlotIndex, context.VisualSlotIndex, context.Spec, context.UpgradeSpec) = (slot, entry, part, upgrade);
            context.UpgradeCost = _fleetServiceCache.Required.GetBlueprintCosts(Ship, blueprint, false);
            context.Ship = Ship;
            entry++;
        }

        parts.RemoveRange(entry, parts.Count - entry);
        SetUpColorsInContext();
        var before = CanvasContext.StatDataSnapshot;
        CanvasContext.StatDataSnapshot = new StatDataSnapshot(Fleet, [.. Judged]);
        if (!showComponentVFX || before == null || !Judged.Any(type => Fleet.GetStat(type).CurrentValue > before.GetStat(type).CurrentValue))
            return;

        WriteRibbon(CanvasContext.CurrentComponent?.Spec is { } better ? new LocaleTextContext("component_name_{0}", "ship_components") { IdentifierParameters = [better.IdRefs.LocaId] } : null, null);
        ShowGrowth(before, Judged);
        Play(VFXCascade.ComponentUpgrade);
        PostOfShip(GameEvents.SHIPMANAGEMENT_UPGRADE_UPGRADE_COMPONENT_SUCCESS_VFX, Ship);
    }

    void BindComponents()
    {
        for (var i = 0; i < _componentButtons.Length; i++)
        {
            var button = _componentButtons[i];
            var part = CanvasContext.UpgradeableComponentList.Find(part => part.VisualSlotIndex == i);
            button.SceneObject.SetActive(part != null);
            button.Present(this, part);
            button.SubscribeToOnClick(ShowComponent);
        }
    }

    void RefreshComponentsAfterUpgrade(bool showComponentVFX)
    {
        CalculateComponents(showComponentVFX);
        ShowShip();
        _animator.SetIntegerSafe(ScreenStateHash, (int)GetScreenState());
    }

    /// <summary>Opens the part, with what the next one brings.</summary>
    public void ShowComponent(ComponentUpgradeContext component)
    {
        (CanvasContext.CurrentComponent, CanvasContext.Gains) = (component, []);
        if (!component.IsUpgraded && component.UpgradeSpec != null)
        {
            var parts = Ship.ComponentIds.ToList();
            parts[component.SlotIndex] = component.UpgradeSpec.Id;
            var fleets = _fleetServiceCache.Required;
            var better = fleets.CreateSyntheticFleet(Fleet, fleets.CreateSyntheticShip(Ship, parts, Ship.Cosmetics));
            ShowStats(better);
            if (better != null)
                CanvasContext.Gains = [.. Judged.Select(type => (type, Math.Round(better.GetStat(type).CurrentValue - Fleet.GetStat(type).CurrentValue))).Where(static gain => gain.Item2 > 0)];
        }

        ComponentPopupShowing = true;
        _componentPopUp.LoadAndShowWithContext(CanvasContext);
        SetScreenPopupState(true, false);
    }
}
