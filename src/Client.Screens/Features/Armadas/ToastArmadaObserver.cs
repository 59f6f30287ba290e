/*
 * Turns armada notifications into toasts for calls, incoming attacks and cancellations. The
 * overrides tell the base class which notifications matter and which outlast an absence; TryTell
 * waits for the profiles, refreshes the relation and picks the toast. The id of the last own
 * armada called off is saved under EndKey once its toast is told, and OutlastsAbsence reads it
 * through LastEnd. Toasts about a gathering armada hold only while ArmadaManager still finds it.
 */
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Orvex.HUD;

/// <summary>Somebody calls the player to an armada, gathers one against the player, or one has been called off. A click leads to its circle.</summary>
public class ToastArmadaObserver : NoticeToastObserver
{
    /// <summary>The last own armada of whose end the player has read. The server repeats that, and what was before, to a game that starts soon after.</summary>
    const string EndKey = "armada_end_told";

    protected override NotificationProducerType Producer => NotificationProducerType.Armada;
    static ArmadaManager Armadas => ArmadaManager.Instance;
    /// <summary>
    /// Gives 0 when nothing is stored or the text isn't a number, so any id above 0 counts as
    /// newer. With 40 stored, an own armada 41 that was called off outlasts an absence and 40
    /// doesn't. The user key and the invariant culture have to match those used when it is written.
    /// </summary>
    static long LastEnd => long.TryParse(UserPrefs.GetString(EndKey, addUserKey: true), CultureInfo.InvariantCulture, out var armada) ? armada : 0;

    /// <summary>
    /// TryTell reads the attack without testing for null, so it depends on this.
    /// </summary>
    protected override bool Concerns(Notification notification) => notification.ArmadaParams?.ArmadaAttack != null;

    /// <summary>The price is back, and nobody who has just come would know why.</summary>
    protected override bool OutlastsAbsence(Notification notification) =>
        notification.ArmadaParams is { ArmadaNotificationType: NotificationArmadaType.ArmadaCancel, ArmadaAttack: var armada } && armada.OwnerId == LocalPlayer.Profile?.UserId
        && armada.Id > LastEnd;

    /// <summary>Who leads it has to be known, and whose station it goes against.</summary>
    protected override bool TryTell(Notification notification)
    {
        var (armada, type) = (notification.ArmadaParams.ArmadaAttack, notification.ArmadaParams.ArmadaNotificationType);
        // The owner has to be there and no longer loading. The target's player and alliance may be
        // missing, but if they are there they mustn't be loading either; a target that isn't a
        // player isn't waited for. False means that nothing has been told yet.
        if (armada.Owner is not { FetchStatus: not DataStatus.Loading } || armada.TargetUserProfile is { IsPlayer: true, FetchStatus: DataStatus.Loading }
            || armada.TargetAllianceProfile is { FetchStatus: DataStatus.Loading })
            return false;

        // Has to come before the branches, since they and TellOfCancel choose by the relation.
        armada.RefreshRelationType();
        // Tested first, so an armada called off is never announced as a call or a threat, whoever
        // owns it.
        if (type == NotificationArmadaType.ArmadaCancel)
            TellOfCancel(armada);
        else if (armada.RelationType == ArmadaRelationType.OwnedByLocalPlayerAlliance)
            TellOfCall(armada);
        else if (armada.RelationType is ArmadaRelationType.HostileToLocalPlayer or ArmadaRelationType.HostileToLocalPlayerAlliance)
            EnqueueToast(new Toast(ToastState.ArmadaIncomingAttack,
                armada.RelationType == ArmadaRelationType.HostileToLocalPlayer ? _localeSettings.ArmadaPlayerTargetedContext : _localeSettings.ArmadaAllianceTargetedContext,
                IconOf(armada), OnToastClicked, GameEvents.TOASTS_SHOW_NEGATIVE, armada, armada.Owner?.Name ?? "")
            { Timeout = ToastTimeout.Long, IsStillTrue = () => IsGathering(armada) });
        // True even when no toast was made, as for the player's own new armada: there is nothing
        // left to wait for.
        return true;
    }

    /// <summary>What they attack is known only to whoever looks at its star, or asks.</summary>
    void TellOfCall(ArmadaAttack armada)
    {
        // A scan is made only for a target that is no player, has no LocaId and has a fleet id
        // above 0. The last pattern also sets target, which the else branch needs. The call is
        // told either way; a failed scan only costs the second line.
        if (armada.TargetUserProfile is { LocaId: > 0 } or { IsPlayer: true } || armada.Target?.FleetId is not (> 0 and var target))
            Tell(true);
        else
            Armadas.QuickScanArmadaFleets([armada], [target], new CallbackContainer<List<ArmadaAttack>>(_ => Tell(true), _ => Tell(false), CallbackErrorHandling.Ignore));

        // Builds the words when it is called, so after a scan they come from what the armada holds
        // by then.
        void Tell(bool isTargetKnown) => EnqueueToast(new Toast(ToastState.ArmadaCreated, WordsOfCall(armada), IconOf(armada), OnToastClicked,
            GameEvents.TOASTS_SHOW_POSITIVE, armada, armada.Owner?.Name ?? "")
        {
            Timeout = ToastTimeout.Long, IsStillTrue = () => IsGathering(armada),
            SecondaryTextLocaleTextContext = isTargetKnown ? new LocaleTextContext(_localeSettings.ArmadaTargetContext) { TextParameters = [ArmadaManager.NameOfTarget(armada), NameOfStar(armada)] } : null
        });
    }

    /// <summary>
    /// Works by the order of the enum: only states from DisbandedAllianceLeaderLeft up to, but not
    /// including, DisbandedInvalidState are told.
    /// </summary>
    void TellOfCancel(ArmadaAttack armada)
    {
        // An armada that has fought is told by its report.
        if (armada.State is < ArmadaAttackState.DisbandedAllianceLeaderLeft or >= ArmadaAttackState.DisbandedInvalidState)
            return;

        var isOwn = armada.RelationType is ArmadaRelationType.OwnedByLocalPlayer or ArmadaRelationType.OwnedByLocalPlayerSolo;
        // Only an own armada that ended because the leader left gets the words for the local
        // player; the state's number then picks the reason within the chosen text.
        var reason = isOwn && armada.State == ArmadaAttackState.DisbandedAllianceLeaderLeft
            ? _localeSettings.ArmadaCanceledReasonLocalPlayerTextContext
            : _localeSettings.ArmadaCanceledReasonTextContext;
        // Assault is tested before MTA, in the same order as in WordsOfCall, so an armada keeps
        // its kind from call to cancellation.
        var (ofOwn, ofOthers) = IsAssault(armada) ? (_localeSettings.AssaultCanceledTitleLocalPlayerTextContext, _localeSettings.AssaultCanceledTitleOtherPlayerTextContext)
            : armada.IsMtaCombat ? (_localeSettings.MtaCanceledTitleLocalPlayerTextContext, _localeSettings.MtaCanceledTitleOtherPlayerTextContext)
            : (_localeSettings.ArmadaCanceledTitleLocalPlayerTextContext, _localeSettings.ArmadaCanceledTitleOtherPlayerTextContext);
        // Only an own armada sets Told, as LastEnd is compared with own armadas alone. The id is
        // saved by that callback and not on queueing.
        EnqueueToast(new Toast(ToastState.ArmadaCanceled, isOwn ? ofOwn : ofOthers, IconOf(armada), OnToastClicked, GameEvents.TOASTS_SHOW_NEGATIVE, armada, armada.Owner?.Name ?? "")
        {
            SecondaryTextLocaleTextContext = new LocaleTextContext(reason) { IdentifierParameters = [(int)armada.State] },
            Told = isOwn ? () => UserPrefs.SetString(EndKey, armada.Id.ToString(CultureInfo.InvariantCulture), addUserKey: true) : null
        });
    }

    static bool IsAssault(ArmadaAttack armada) => armada.Target?.Type == ArmadaTargetType.AllianceStation;

    LocaleTextContext WordsOfCall(ArmadaAttack armada) =>
        IsAssault(armada) ? _localeSettings.AssaultCreatedTextContext : armada.IsMtaCombat ? _localeSettings.MtaCreatedTextContext : _localeSettings.ArmadaCreatedTextContext;

    /// <summary>
    /// The icon id is a format string, filled with the number of the armada's kind.
    /// </summary>
    string IconOf(ArmadaAttack armada) => string.Format(CultureInfo.InvariantCulture, _localeSettings.ArmadaIconId, (int)armada.Kind);

    /// <summary>Neither called off nor fighting.</summary>
    static bool IsGathering(ArmadaAttack armada) => Armadas.GetArmadaWithId(armada.Id) != null;

    string NameOfStar(ArmadaAttack armada) =>
        LocaleUtilities.Localize(new LocaleTextContext(_localeSettings.SystemNameContext) { IdentifierParameters = [armada.NodeAddress?.System ?? 0] }, false, false);

    /// <summary>
    /// The cast relies on each toast above passing its armada as the data.
    /// </summary>
    static void OnToastClicked(Toast toast) => Armadas.GoToArmada((ArmadaAttack)toast.Data!);
}
