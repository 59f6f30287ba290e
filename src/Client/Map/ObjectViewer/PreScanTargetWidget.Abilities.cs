/*
 * Offers the abilities of the selected fleet against the current battle target. ShowAbilities
 * binds the buttons and listens to them; OnAbilityClicked uses the ability, and its callbacks
 * close the interaction and may lead on to the combat scan.
 */
#nullable enable
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.ActivatedAbilities;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;

namespace Vantro.Orvex.Combat;

/// <summary>What the chosen fleet can do to the target besides fighting it.</summary>
public partial class PreScanTargetWidget
{
    [Stored(Optional = true)] ActivateAbilityButtonsWidget? _abilityButtonsWidget;

    void ShowAbilities()
    {
        if (_abilityButtonsWidget == null)
            return;

        // Taking the handler off first keeps it to one subscription however often this runs; with
        // two, one click would use the ability twice.
        _abilityButtonsWidget.ButtonClickedEvent -= OnAbilityClicked;
        _abilityButtonsWidget.ButtonClickedEvent += OnAbilityClicked;
        _abilityButtonsWidget.BindDataContext(DataProvider, _battleTargetData!);
    }

    void OnAbilityClicked(long abilityId, GenericButtonWidget button, bool isTriggeringSectionChange)
    {
        // Both fleets must be there, or no ability is used; the button's semaphore is cleared
        // either way.
        if (_battleTargetData is { SelectedPlayerFleet.PlayerFleetData: { } fleet, SelectedTargetFleet.FleetDeployedData: { } target } data)
        {
            // Only the cutting beam gets the battle data as last argument, other abilities get
            // null.
            var isBeam = ActivatedAbilityManager.Instance.GetActivatedAbilityType(abilityId) == ActivatedAbilityType.CuttingBeam;
            ActivatedAbilityManager.Instance.UseAbility(fleet, abilityId, target, new CallbackContainer<int>(result =>
            {
                // Any result but 1 leaves the interaction open.
                if (result != 1)
                    return;

                NavigationSectionManager.Instance.NavigationManager.HideInteraction();
                if (isTriggeringSectionChange)
                    Hub.SectionManager.TriggerSectionChange(SectionID.Combat_Scan, data);
            }, static _ => NavigationSectionManager.Instance.NavigationManager.HideInteraction(), CallbackErrorHandling.HandleError), isBeam ? data : null);
        }

        // The question is open now.
        SemaphoreManager.Instance.ClearSemaphore(button.SemaphoreButtonListener.GetHashCode(), Reason.Unspecified);
    }
}
