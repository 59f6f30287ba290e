using System;
using static Vantro.Client.UI.MessageBox;

namespace Vantro.Client.UI;

/// <summary>The questions and refusals that many features need in the same words.</summary>
public static partial class MessageUtility
{
    static readonly LocaleTextContext SharedOK = Common("shared_ok_caps");
    static readonly LocaleTextContext SharedCancel = Common("shared_cancel_caps");
    static readonly LocaleTextContext SharedTimeoutTitle = Common("shared_timeout_title");
    static readonly LocaleTextContext SharedTimeoutBody = Common("shared_timeout_body");
    static readonly LocaleTextContext PurchaseConfirmationTitle = Common("purchase_confirm_popup_title");
    static readonly LocaleTextContext PurchaseConfirmationDescription = Common("purchase_confirm_popup_description");
    static readonly LocaleTextContext HardCurrenySpendConfirmationTitle = Common("lumerac_spend_confirmation_title");
    static readonly LocaleTextContext HardCurrenySpendConfirmationDescription = Common("lumerac_spend_confirmation_desc");
    static readonly LocaleTextContext AbilityConfirmationDefaultTitle = Common("ability_confirm_popup_title");
    static readonly LocaleTextContext AbilityConfirmationTitle = new("asa_activation_popup_title_{0}", "hud");
    static readonly LocaleTextContext AbilityConfirmationDescription = new("asa_activation_popup_details_own_ship_{0}", "hud");
    static readonly LocaleTextContext FleetStatus = new("fleet_status_{0}", "fleet_management");
    static readonly LocaleTextContext FleetStatusUnableAction = new("fleet_state_unable_action_message", "fleet_management");

    static ErrorDialogManager Errors => Hub.ErrorDialogMan;

    /// <summary>The server didn't answer. Every button leads on.</summary>
    public static void ShowTimeoutPopUp(Action? onAccept)
    {
        var box = NewBox(ButtonLayoutMode.Custom, ButtonColorMode.Blue, new LocaleTextContext(SharedTimeoutTitle), new LocaleTextContext(SharedTimeoutBody));
        box.TitleDecorMode = TitleDecorMode.Error;
        box.CustomButtonLeftKey = Button(SharedOK, ButtonAppearanceType.Primary);
        if (onAccept != null)
            box.OnSelection = _ => onAccept();
        Errors.AddError(box);
    }

    /// <param name="isStillTrue">Whether there is still something to decide.</param>
    public static void ShowConfirmationPopup(LocaleTextContext title, LocaleTextContext description, Action onAccept, Func<bool> isStillTrue)
    {
        var box = NewBox(ButtonLayoutMode.OkCancel, ButtonColorMode.Blue, title, description);
        (box.TitleDecorMode, box.IsStillTrue) = (TitleDecorMode.Warning, isStillTrue);
        box.OnSelection = OnAccept(onAccept);
        Errors.AddError(box);
    }

    public static void ShowPurchaseConfirmationPopUp(string thing, string price, Action action) => Ask(PurchaseConfirmationTitle, WithParameters(PurchaseConfirmationDescription, thing, price), action);

    public static void ShowHardCurrencySpendConfirmation(long amount, Action? action)
    {
        var description = new LocaleTextContext(HardCurrenySpendConfirmationDescription) { OverrideNumberSettings = true, AbbreviateNumbers = true, TextParameters = [amount] };
        // The button has shown the price as "1,515".
        description.EnableForceCommasOverride(true, true);
        Ask(HardCurrenySpendConfirmationTitle, description, action);
    }

    /// <summary>Asks, unless another box is open.</summary>
    public static void ShowFreeAbilityConfirmationPopup(long abilityId, TimeSpan cooldown, Action action)
    {
        if (IsMessageBoxVisible)
            return;

        var description = ForAbility(AbilityConfirmationDescription, abilityId);
        description.TextParameters = [LocaleUtilities.LocalizeTimeToTwoDegrees((long)cooldown.TotalMilliseconds)];
        Ask(AbilityConfirmationDefaultTitle, description, action);
    }

    public static void ShowCounterTypeAbilityConfirmationPopup(long abilityId, Action action) =>
        Ask(ForAbility(AbilityConfirmationTitle, abilityId), ForAbility(AbilityConfirmationDescription, abilityId), action);

    /// <summary>In the dock nothing but damage or an attack on the station keeps a ship from being changed.</summary>
    public static LocaleTextContext WhyNoActionOnFleet(FleetState state) => IsBesieged(state) ? Common("home_error_14")
        : state is FleetState.Docked or FleetState.Destroyed ? Common("home_error_16")
        : FleetStatusUnableAction;

    /// <summary>Tells why a fleet can't do it. Any answer leads back.</summary>
    public static void ShowCannotPerformActionOnFleet(FleetState state)
    {
        var title = state == FleetState.Docked
            ? new LocaleTextContext("fleet_state_damaged", "fleet_bar")
            : new LocaleTextContext(FleetStatus) { OverrideBaseIdentifier = true, IdentifierParameters = [(int)state] };
        var box = NewBox(ButtonLayoutMode.Ok, ButtonColorMode.Blue, title, WhyNoActionOnFleet(state));
        box.OnSelection = static _ => SectionManager.GoBack();
        MessageBox.Show(box);
    }

    static bool IsBesieged(FleetState state) => state is FleetState.Docked or FleetState.Destroyed or FleetState.Battling
        && OrvexApp.Service<StarbaseService>().GetLocalUserStarbase() is { State: StarbaseState.BATTLING };

    static void Ask(LocaleTextContext title, LocaleTextContext description, Action? onConfirm)
    {
        var box = NewBox(ButtonLayoutMode.OkCancel, ButtonColorMode.NavyGreen, title, description);
        box.Ask(onConfirm);
    }

    static MessageBoxContext NewBox(ButtonLayoutMode buttons, ButtonColorMode colors, LocaleTextContext title, LocaleTextContext description)
    {
        var box = MessageBoxContext.Message(title, description);
        (box.ButtonMode, box.ButtonColorMode) = (buttons, colors);
        return box;
    }

    static GenericButtonContext Button(LocaleTextContext text, ButtonAppearanceType appearance) => new()
    {
        OverrideLabelConfiguration = true,
        AppearanceType = appearance,
        MainTextContext = new LocaleTextContext(text),
    };

    static LocaleTextContext ForAbility(LocaleTextContext text, long abilityId) => new(text)
    {
        OverrideBaseIdentifier = true, IdentifierParameters = [ActivatedAbilityManager.Instance.GetActivatedAbilityLocaId(abilityId)],
    };

    /// <summary>Names it as the player reads it, when the server knows it by its text's number.</summary>
    static string NameOf(LocaleTextContext text, IdRefs? thing) =>
        LocaleUtilities.Localize(new LocaleTextContext(text) { IdentifierParameters = [thing?.LocaId] }, false, false);

    static LocaleTextContext WithParameters(LocaleTextContext text, params object[] parameters) => new(text) { TextParameters = parameters };

    static Action<ButtonResult> OnAccept(Action? action) => result =>
    {
        if (result.IsYes())
            action?.Invoke();
    };

    static LocaleTextContext Common(string identifier) => new(identifier, "shared_common");
}
