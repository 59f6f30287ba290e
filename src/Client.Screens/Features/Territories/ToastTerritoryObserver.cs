using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>The player's alliance fights for a territory, gives one up, or hears how a fight has ended.</summary>
public class ToastTerritoryObserver : ToastObserver
{
    /// <summary>What the player's alliance had at the last news: under each territory the alliance, and always under 0. What it only fought for has a minus.</summary>
    const string KnownKey = "territories_known";

    static readonly TimeSpan _news = TimeSpan.FromMinutes(2);

    readonly HashSet<string> _told = [];
    readonly HashSet<(long Territory, DateTime Start)> _begun = [];

    /// <summary>What came before the territories did.</summary>
    readonly List<Notification> _queuedNotifications = [];

    /// <summary>True from the start, and after a broken line: nobody has told the player of what ended meanwhile.</summary>
    bool _wasAway;

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;
    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void Listen()
    {
        _wasAway = true;
        NetworkCoreEvents.PersistentConnectionStateChangedEvent += OnConnectionChanged;
        TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent += OnSlotsUpdated;
        NotificationsEvents.NotificationsChangedEvent += OnNotificationsChanged;
        TerritoryCaptureEvents.TerritoriesRetrievedEvent += OnTerritoriesRetrieved;
        TerritoryCaptureEvents.AlliancesJoinedTakeover += OnAlliancesJoined;
        TerritoryCaptureEvents.TakeoverWinnerEvent += OnTakeoverWinner;
        TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent += OnTakeoverUpdated;
    }

    void OnNotificationsChanged(NotificationProducerType type)
    {
        if (type == NotificationProducerType.Territory)
            Take(NotificationManager.Instance.GetNotifications(type));
    }

    void OnTerritoriesRetrieved()
    {
        List<Notification> waiting = [.. _queuedNotifications];
        _queuedNotifications.Clear();
        Take(waiting);
        if (Territories.TryGetAllianceTerritorySlots(out var slots))
            OnSlotsUpdated(slots);
    }

    void OnConnectionChanged(WebSocketsBase service, GSPersistentConnectionState state) => _wasAway |= state == GSPersistentConnectionState.Disconnected;

    /// <summary>Tells what has been won and lost without the player. On another server the alliance has nothing.</summary>
    void OnSlotsUpdated(AllianceTerritorySlots slots)
    {
        if (!Territories.TerritoriesLoaded || !LocalPlayer.IsAtHome)
            return;

        var known = UserPrefs.GetDictionary<long, long>(KnownKey, true) ?? [];
        var held = slots.GetAssignedTerritoryIds().Select(territory => slots.Owns(territory) ? territory : -territory).Prepend(0).ToDictionary(static territory => territory, _ => slots.AllianceId);
        if (_wasAway && known.GetValueOrDefault(0) == slots.AllianceId)
        {
            foreach (var won in held.Keys.Except(known.Keys))
                Tell(ToastState.TakeoverVictory, won, _localeSettings.TakeoverVictoryTextContext, GameEvents.TOASTS_SHOW_VICTORY);
            foreach (var lost in known.Keys.Except(held.Keys).Where(territory => territory < 0 && !held.ContainsKey(-territory)))
                Tell(ToastState.TakeoverDefeat, -lost, _localeSettings.TakeoverDefeatTextContext, GameEvents.TOASTS_SHOW_DEFEAT);
            TellOfLost([.. known.Keys.Except(held.Keys).Where(static territory => Territories.TryGetTerritory(territory, out _))]);
        }

        _wasAway = false;
        if (held.Count != known.Count || held.Except(known).Any())
            UserPrefs.SaveDictionary(KnownKey, held, true);
    }

    void Take(IEnumerable<Notification> notifications)
    {
        foreach (var notification in notifications)
        {
            if (notification?.TerritoryParams is not { } news)
                continue;
            if (!Territories.TerritoriesLoaded)
                _queuedNotifications.Add(notification);
            else if (!IsExpired(notification, "Territory") && _told.Add(notification.Uuid))
            {
                if (news.TerritoryNotificationType == NotificationTerritoryType.Join)
                    Tell(ToastState.JoinedTakeover, news.TerritoryId, _localeSettings.JoinedTakeoverContext, GameEvents.TOASTS_SHOW_POSITIVE);
                else
                    Tell(ToastState.AbandonedTerritory, news.TerritoryId, _localeSettings.AbandonedTerritoryTextContext, GameEvents.TOASTS_SHOW_NEUTRAL);
            }
        }
    }

    /// <summary>Only where the player's alliance fights or rules.</summary>
    void OnAlliancesJoined(long territory, List<long> alliances)
    {
        if (LocalPlayer.AllianceId is not (not 0 and var own) || !Territories.IsEmissaryAssignedToTerritory(territory))
            return;

        foreach (var alliance in alliances)
        {
            if (alliance != own)
                Alliances.FetchAllianceProfile(alliance, new CallbackContainer<AllianceProfile>(
                    rival => Tell(ToastState.CompetitorJoinedTakeover, territory, _localeSettings.CompetitorJoinedTakeoverTextContext, GameEvents.TOASTS_SHOW_NEUTRAL, rival.Name),
                    _ => Tell(ToastState.CompetitorJoinedTakeover, territory, _localeSettings.CompetitorJoinedTakeoverFallbackTextContext, GameEvents.TOASTS_SHOW_NEUTRAL)));
        }
    }

    /// <summary>Whoever has a territory hears at once that others want it.</summary>
    void OnTakeoverUpdated(TerritoryTakeover takeover)
    {
        if (DateTimeUtils.UtcNow - takeover.StartDateTime is var passed && passed >= TimeSpan.Zero && passed < _news && takeover.EndDateTime > DateTimeUtils.UtcNow
            && Territories.TryGetAllianceTerritorySlots(out var slots) && slots.Owns(takeover.TerritoryId) && _begun.Add((takeover.TerritoryId, takeover.StartDateTime)))
            Tell(ToastState.Standard, takeover.TerritoryId, _localeSettings.TakeoverBegunContext, GameEvents.TOASTS_SHOW_NEUTRAL);
    }

    void OnTakeoverWinner(TakeoverWinner winner)
    {
        if (LocalPlayer.AllianceId is not (not 0 and var own) || !winner.WasAllianceParticipating(own))
            return;
        if (winner.IsAllianceWinner(own))
            Tell(ToastState.TakeoverVictory, winner.TerritoryId, _localeSettings.TakeoverVictoryTextContext, GameEvents.TOASTS_SHOW_VICTORY);
        else
            Tell(ToastState.TakeoverDefeat, winner.TerritoryId, _localeSettings.TakeoverDefeatTextContext, GameEvents.TOASTS_SHOW_DEFEAT);
    }

    /// <summary>How a fight has ended is a headline, with the words about it below.</summary>
    void Tell(ToastState state, long territory, LocaleTextContext text, GameEvents sound, string rival = "")
    {
        if (!Territories.TryGetTerritory(territory, out _))
            return;

        var name = Territories.Texts.GetTerritoryName(territory);
        var headline = state switch
        {
            ToastState.TakeoverVictory => Territories.Texts.TakeoverVictoryTitleCapsContext,
            ToastState.TakeoverDefeat => Territories.Texts.TakeoverDefeatTitleCapsContext,
            _ => null
        };
        EnqueueToast(new Toast(state, headline ?? text, _localeSettings.TerritoryIconId, OpenTerritory, sound, null, name, rival)
        {
            SecondaryTextLocaleTextContext = headline == null ? null : new LocaleTextContext(text) { TextParameters = [name], ForceLocalizeParams = true },
            Timeout = ToastTimeout.Long, UserDataLong = territory, IsTriumph = state == ToastState.TakeoverVictory
        });
    }

    /// <summary>All that others have taken meanwhile is one piece of news, which leads to the first of them.</summary>
    void TellOfLost(List<long> territories)
    {
        if (territories.Count == 0)
            return;
        var names = LocaleUtilities.List(territories.Select(static territory => LocaleUtilities.Localize(Territories.Texts.GetTerritoryName(territory), false, false)));
        EnqueueToast(new Toast(ToastState.TakeoverDefeat, Territories.Texts.TakeoverLostAwayCapsContext, _localeSettings.TerritoryIconId, OpenTerritory, GameEvents.TOASTS_SHOW_DEFEAT)
        {
            SecondaryTextLocaleTextContext = new LocaleTextContext("shared_single_value", "shared_common") { TextParameters = [names] },
            Timeout = ToastTimeout.Long, UserDataLong = territories[0]
        });
    }

    static void OpenTerritory(Toast toast) => SectionID.TerritoryCapture_Embassy.Enter(toast.UserDataLong);
}
