/*
 * Turns territory notifications and takeover events into toasts that open the territory's embassy.
 * Notifications that come before the territories are kept in a queue and taken up again once those
 * arrive, since a toast needs the territory to be found. Takeover events are filtered by what
 * concerns the player's alliance. Two sets remember what has been told, because the same
 * notification or takeover can be reported repeatedly. All paths end in Tell, which builds the
 * toast and enqueues it.
 */
using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.TerritoryCapture;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.HUD;

/// <summary>The player's alliance fights for a territory, gives one up, or hears how a fight has ended.</summary>
public class ToastTerritoryObserver : ToastObserver
{
    /// <summary>
    /// How long after its start a takeover still counts as just begun.
    /// </summary>
    static readonly TimeSpan _news = TimeSpan.FromMinutes(2);

    /// <summary>
    /// Ids of notifications already handled. Each change hands over the notifications of this type
    /// again, and without the set they would be told anew.
    /// </summary>
    readonly HashSet<string> _told = [];
    /// <summary>
    /// The start belongs to the key, so a later fight for the same territory is announced again
    /// while repeated updates of one fight are not.
    /// </summary>
    readonly HashSet<(long Territory, DateTime Start)> _begun = [];

    /// <summary>They came before the territories.</summary>
    readonly List<Notification> _queuedNotifications = [];

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    protected override void Listen()
    {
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
        // Copied and emptied before Take, which may put notifications back into the queue; adding
        // to the list while going through it would throw.
        List<Notification> waiting = [.. _queuedNotifications];
        _queuedNotifications.Clear();
        Take(waiting);
    }

    void Take(IEnumerable<Notification> notifications)
    {
        foreach (var notification in notifications)
        {
            if (notification?.TerritoryParams is not { } news)
                continue;
            // Nothing is marked as told while it waits. A notification may therefore be queued
            // twice, and the set lets only the first through later.
            if (!Territories.TerritoriesLoaded)
                _queuedNotifications.Add(notification);
            else if (!ToastManager.Instance.IsToastExpired(notification.CreatedTimestamp.ToDateTime(), "Territory") && _told.Add(notification.Uuid))
            {
                // Anything other than Join is told as an abandoned territory, so a new kind of
                // notification needs its own branch here.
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
        if (AllianceManager.Instance.GetLocalAllianceProfileId() is not (not 0 and var own) || !Territories.IsEmissaryAssignedToTerritory(territory))
            return;

        foreach (var alliance in alliances)
        {
            // The player's own alliance is skipped. Each rival's toast waits for its profile, as
            // the text needs the name; if the profile can't be had, that rival isn't announced.
            if (alliance != own)
                AllianceManager.Instance.FetchAllianceProfile(alliance, new CallbackContainer<AllianceProfile>(
                    rival => Tell(ToastState.CompetitorJoinedTakeover, territory, _localeSettings.CompetitorJoinedTakeoverTextContext, GameEvents.TOASTS_SHOW_NEUTRAL, rival.Name), null));
        }
    }

    /// <summary>Whoever has a territory hears at once that others want it.</summary>
    void OnTakeoverUpdated(TerritoryTakeover takeover)
    {
        // For a start at 12:00:00, an update at 12:01:30 is told, but one at 11:59:59 or 12:02:00
        // is not. Adding to the set comes last, so a fight is remembered only when all else holds;
        // an update that came before the slots doesn't use up the announcement.
        if (DateTimeUtils.UtcNow - takeover.StartDateTime is var passed && passed >= TimeSpan.Zero && passed < _news && takeover.EndDateTime > DateTimeUtils.UtcNow
            && Territories.TryGetAllianceTerritorySlots(out var slots) && slots.Owns(takeover.TerritoryId) && _begun.Add((takeover.TerritoryId, takeover.StartDateTime)))
            Tell(ToastState.Standard, takeover.TerritoryId, _localeSettings.TakeoverBegunContext, GameEvents.TOASTS_SHOW_NEUTRAL);
    }

    void OnTakeoverWinner(TakeoverWinner winner)
    {
        // Alliances that took no part hear nothing, so that not winning can be told as a defeat
        // below.
        if (AllianceManager.Instance.GetLocalAllianceProfileId() is not (not 0 and var own) || !winner.WasAllianceParticipating(own))
            return;
        if (winner.IsAllianceWinner(own))
            Tell(ToastState.TakeoverVictory, winner.TerritoryId, _localeSettings.TakeoverVictoryTextContext, GameEvents.TOASTS_SHOW_VICTORY);
        else
            Tell(ToastState.TakeoverDefeat, winner.TerritoryId, _localeSettings.TakeoverDefeatTextContext, GameEvents.TOASTS_SHOW_DEFEAT);
    }

    void Tell(ToastState state, long territory, LocaleTextContext text, GameEvents sound, string rival = "")
    {
        // Without a known territory there is neither a name to show nor an embassy to open, so the
        // news is dropped.
        if (Territories.TryGetTerritory(territory, out _))
            EnqueueToast(new Toast(state, text, _localeSettings.TerritoryIconId, OpenTerritory, sound, null, Territories.Texts.GetTerritoryName(territory), rival)
            {
                Timeout = ToastTimeout.Long, UserDataLong = territory, IsTriumph = state == ToastState.TakeoverVictory
            });
    }

    /// <summary>
    /// The id travels in the toast's UserDataLong, set in Tell, so one static handler serves all
    /// toasts.
    /// </summary>
    static void OpenTerritory(Toast toast) => Hub.SectionManager.TriggerSectionChange(SectionID.TerritoryCapture_Embassy, toast.UserDataLong);
}
