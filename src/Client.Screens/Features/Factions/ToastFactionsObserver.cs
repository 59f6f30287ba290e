using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>The player has met a faction, it thinks better or worse of the player, or it wants a fleet to leave.</summary>
public class ToastFactionsObserver : ToastObserver
{
    readonly HashSet<string> _told = [];

    protected override void Listen()
    {
        FactionEvents.OnFactionLevelUpEvent += OnFactionLevelUp;
        FactionEvents.OnFactionLevelDownEvent += OnFactionLevelDown;
        NotificationsEvents.NotificationsChangedEvent += OnNotificationsChanged;
    }

    void OnNotificationsChanged(NotificationProducerType type)
    {
        if (type != NotificationProducerType.Faction)
            return;
        foreach (var notification in NotificationManager.Instance.GetNotifications(type))
        {
            if (notification?.FactionParams is not { } news || IsExpired(notification, "Faction") || !_told.Add(notification.Uuid))
                continue;
            if (news.FactionNotificationType == NotificationFactionType.Discovery)
                Tell(news.FactionId, ToastState.FactionDiscovered, _localeSettings.FactionDiscoveredContext, GameEvents.TOASTS_SHOW_NEUTRAL);
            else if (news.FactionNotificationType == NotificationFactionType.AttackWarning)
                Warn(news.FactionId, LocalPlayer.FindFleet(news.TargetFleetId));
        }
    }

    void OnFactionLevelUp(long factionId) => Tell(factionId, ToastState.FactionLevelUp, _localeSettings.FactionRisenContext, GameEvents.TOASTS_SHOW_POSITIVE);

    void OnFactionLevelDown(long factionId) => Tell(factionId, ToastState.FactionLevelDown, _localeSettings.FactionFallenContext, GameEvents.TOASTS_SHOW_NEGATIVE);

    void Tell(long factionId, ToastState state, LocaleTextContext change, GameEvents sound)
    {
        if (!FactionsManager.Instance.TryGetFaction(factionId, out var faction) || faction.RefId is not { } name || faction.CurrentTierSpec?.IdRefs is not { } rank)
            return;
        object[] words = [Named(_localeSettings.FactionNameContext, name.LocaId), Named(_localeSettings.FactionRankContext, rank.LocaId)];
        EnqueueOrCombineToast(new Toast(state, _localeSettings.FactionStandingContext, _localeSettings.FactionIconId, Visit, sound, faction, words) { SecondaryTextLocaleTextContext = change },
            waiting => waiting.UpdateToastParameters(words));

        void Visit(Toast toast)
        {
            if (factionId == FactionIDConsts.AllianceFactionId)
                SectionID.Alliance_Main.Enter(LocalPlayer.Alliance);
            else
                SectionID.Shop_MainFactions.Enter(FactionMainSceneArgs.For(factionId));
        }
    }

    void Warn(long factionId, FleetPlayerData? fleet)
    {
        if (fleet == null || !FactionsManager.Instance.TryGetFaction(factionId, out var faction) || faction.RefId is not { } name)
            return;
        EnqueueToast(new Toast(ToastState.FactionWarning, _localeSettings.FactionWarningContext, _localeSettings.FactionIconId, _ => FleetsManager.Instance.RequestViewFleet(fleet, false),
            GameEvents.TOASTS_SHOW_NEGATIVE, fleet, Named(_localeSettings.FactionNameContext, name.LocaId))
        {
            SecondaryTextLocaleTextContext = new LocaleTextContext(_localeSettings.FactionWillAttackContext) { TextParameters = [Named(_localeSettings.FleetNameContext, fleet.Index)] },
            Timeout = ToastTimeout.Long
        });
    }

    static LocaleTextContext Named(LocaleTextContext template, long id) => new(template) { IdentifierParameters = [id] };
}
