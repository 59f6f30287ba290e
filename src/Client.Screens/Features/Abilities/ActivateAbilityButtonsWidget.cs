using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>What the chosen fleet could do to the fleet that the player looks at, besides fighting it.</summary>
public class ActivateAbilityButtonsWidget : Widget<BattleTargetData>, IDataContextProvider
{
    [Stored] GenericButtonWidget[] _abilityButtons = [];

    /// <summary>Why each of them is off.</summary>
    [Stored] TooltipTrigger[] _abilityButtonTooltipTriggers = [];
    [Stored] ActivatedShipAbilitiesSettings _shipAbilitiesSettings;
    [Stored] PreScanLocaleSettings _localeSettings;

    FleetPlayerData? Fleet => m_context.SelectedPlayerFleet?.PlayerFleetData;
    static ActivatedAbilityManager Abilities => ActivatedAbilityManager.Instance;

    protected override void OnCreated()
    {
        foreach (var button in _abilityButtons)
            button.SemaphoreButtonListener.SetSemaphoreIdentifiers(LockOf(button), 0);
    }

    protected override void OnDidBindContext()
    {
        Hear(ref BattleTargetData.Updated, BindButtons);
        BindButtons();
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var button in _abilityButtons)
        {
            button.SemaphoreButtonListener.onClick.RemoveAll();
            SemaphoreManager.ClearSemaphore(LockOf(button));
        }
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        BindButtons();
    }

    void BindButtons()
    {
        Abilities.TryGetActivatedAbilityIds(Fleet, out var ids);
        ids = [.. ids.Where(HasValidTarget)];
        for (var i = 0; i < _abilityButtons.Length; i++)
            _abilityButtons[i].SceneObject.SetActive(i < ids.Length && TryBind(_abilityButtons[i], _abilityButtonTooltipTriggers[i], ids[i]));
        SceneObject.SetActive(ids.Length > 0);
    }

    bool HasValidTarget(long id)
    {
        var abilities = Abilities;
        return m_context.SelectedTargetFleet is { } target && (_shipAbilitiesSettings.ShouldForceShowAbilityObjectViewerButtonIfCanNotUse(id) || abilities.CanUseAbility(Fleet, id))
            && abilities.CanAbilityBeActivatedOnTarget(id, m_context.IsPlayer, target.FleetState, m_context.IsTargetSameSystem, target);
    }

    /// <returns>Whether the game knows how to show it.</returns>
    bool TryBind(GenericButtonWidget button, TooltipTrigger tooltip, long id)
    {
        var (abilities, fleet) = (Abilities, Fleet!);
        if (!_shipAbilitiesSettings.TryGetStyleContextAndLocaleSettings(abilities.GetActivatedAbilityType(id), out var style, out var texts))
            return false;

        var context = new GenericButtonContext(style.ObjectViewerButtonContext) { LayoutType = ButtonLayoutType.IconOnly };
        (tooltip.Header, tooltip.Description) = (null, null);
        var blocker = style.RespectsPvpTargetEngageRules ? CombatHelper.GetTargetEngageBlocker(m_context) : EngageBlockerState.NoError;
        if (blocker != EngageBlockerState.NoError)
        {
            context.Interactable = false;
            tooltip.Header = new LocaleTextContext(texts.ActiveButtonTooltipTitle) { IdentifierParameters = [_shipAbilitiesSettings.GetAbilityLocaId(id)] };
            CombatHelper.SetEngageTargetButtonTooltipLocals(blocker, tooltip, _localeSettings, m_context, null);
        }
        else
        {
            context.Interactable = abilities.CanUseAbility(fleet, id);
            _shipAbilitiesSettings.TryGetActivatedAbilityTooltipLocales(id, fleet, out var header, out var description, false);
            (tooltip.Header, tooltip.Description) = (header, description);
        }

        TimerDataContext? rest = null;
        IProgressData? progress = null;
        if (abilities.TryGetAbilityCounterNormalizedProgressData(fleet.ID, fleet, id, ref progress) && progress!.CurrentValue < 1)
            (context.ProgressData, context.LayoutType) = (progress, ButtonLayoutType.LabelProgressAndIcon);
        if (fleet.Ship is { } ship && abilities.GetRemainingCooldownContext(EntityType.DeployedFleet, ship.ID, id) is { } cooldown)
            (rest, context.ProgressData, context.LayoutType) = (cooldown, cooldown, ButtonLayoutType.IconAndTimer);

        var listener = button.SemaphoreButtonListener;
        listener.onClick.RemoveAll();
        listener.SubscribeToEvent(() => OnAbilityButtonClick(id, button, style.IsTriggeringSectionChange));
        button.ReleaseDataContext();
        button.BindDataContext(this, context);
        button.OverrideITimerDataContext(rest);
        button.RefreshAppearance();
        return true;
    }

    void OnAbilityButtonClick(long id, GenericButtonWidget button, bool isTriggeringSectionChange)
    {
        SemaphoreManager.RaiseSemaphore(LockOf(button));
        if (m_context is { SelectedPlayerFleet.PlayerFleetData: { } fleet, SelectedTargetFleet.FleetDeployedData: { } target } data)
        {
            var place = Chosen;
            var isBeam = Abilities.GetActivatedAbilityType(id) == ActivatedAbilityType.CuttingBeam;
            Abilities.UseAbility(fleet, id, target, new CallbackContainer<int>(result =>
            {
                if (result != 1 || Chosen != place)
                    return;

                NavigationManager.Current.HideInteraction();
                if (isTriggeringSectionChange)
                    SectionID.Combat_Scan.Enter(data);
            }, _ =>
            {
                if (Chosen == place)
                    NavigationManager.Current.HideInteraction();
            }, CallbackErrorHandling.HandleError), isBeam ? data : null);
        }

        // The question is open now.
        SemaphoreManager.ClearSemaphore(LockOf(button));
    }

    /// <summary>What the panel is about, or will be as soon as it is scanned.</summary>
    long? Chosen => !IsActiveAndEnabled ? null : NavigationManager.Current.NavigationInteractionUIViewController.OrNull()?.CanvasContext?.Poi.OrNull()?.ID;

    static int LockOf(GenericButtonWidget button) => button.SemaphoreButtonListener.GetHashCode();
}
