/*
 * Turns alliance events and alliance notifications into toasts. Listen subscribes the handlers;
 * OnNotificationsChanged filters notifications by producer, expiry and Uuid, and Take picks the
 * words and usually fetches alliance data before a toast is queued. Kick notices that come before
 * the session has started wait in _kicksBefore until OnGameSessionStarted hands them to Take. Two
 * memories stop repeats: _told lives as long as this object, while the list under KicksKey is kept
 * in persistent prefs. The invitation events fill _closedInvitations, which ends the toasts that
 * ShowInvitation has queued.
 */
using System.Collections.Generic;
using System.Linq;
using static Vantro.OrvexServer.Models.Notification.Types;

namespace Vantro.Orvex.HUD;

/// <summary>Somebody wants the player in an alliance, or something has happened in the player's own.</summary>
public class ToastAllianceObserver : ToastObserver
{
    /// <summary>The last notices of being put out that the player has seen. The server repeats them to a game that starts soon after.</summary>
    const string KicksKey = "kicks_told";

    /// <summary>More don't come within the time in which the server repeats them.</summary>
    const int MostKicks = 5;

    /// <summary>
    /// Uuids of notifications already handled. Each change event walks the whole list again, so a
    /// failed Add is what keeps a notification from being told twice.
    /// </summary>
    readonly HashSet<string> _told = [];

    /// <summary>Notices of players who were put out while they were away, told once the game is on.</summary>
    readonly List<Notification> _kicksBefore = [];

    /// <summary>Alliances whose invitation the player has answered, or that have taken it back.</summary>
    readonly HashSet<long> _closedInvitations = [];

    static Alliances.AllianceManager Manager => Alliances.AllianceManager.Instance;
    static ToastManager Toasts => ToastManager.Instance;

    protected override void Listen()
    {
        AllianceEvents.AllianceInviteAcceptedEvent += OnInviteAccepted;
        AllianceEvents.AllianceInviteRejectedEvent += OnInviteRejected;
        // An expired invitation gets no toast of its own: its ids go straight into the set, which
        // makes a waiting toast for them untrue.
        AllianceEvents.AllianceInviteExpiredEvent += _closedInvitations.UnionWith;
        AllianceEvents.AllianceInvitesSentEvent += OnInvitesSent;
        NotificationsEvents.NotificationsChangedEvent += OnNotificationsChanged;
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
    }

    void OnGameSessionStarted()
    {
        // The callbacks that Take sets up hold the notification itself, so the list can be emptied
        // before the answers come. Emptying it keeps another session start from telling the same
        // kicks again.
        _kicksBefore.ForEach(Take);
        _kicksBefore.Clear();
    }

    void OnInviteAccepted(List<long> alliances) => TellOfInvite(alliances, _localeSettings.AllianceInviteAcceptedContext);

    void OnInviteRejected(List<long> alliances) => TellOfInvite(alliances, _localeSettings.AllianceInviteRejectedContext);

    void TellOfInvite(List<long> alliances, LocaleTextContext text)
    {
        // Every id is closed, even when the profile isn't known and no toast follows. Only the
        // first alliance is named, so the list has to hold at least one id.
        _closedInvitations.UnionWith(alliances);
        if (Manager.TryGetAllianceProfile(alliances[0], out var alliance))
            Tell(text, _localeSettings.AllianceInvitationIconId, alliance.Tag, alliance.Name);
    }

    void OnInvitesSent(List<string> players)
    {
        foreach (var player in UserProfileManager.Instance.GetUserProfiles(players))
            Tell(_localeSettings.AllianceInviteSentContext, _localeSettings.AllianceInvitationIconId, player.Name ?? "");
    }

    void OnNotificationsChanged(NotificationProducerType type)
    {
        if (type != NotificationProducerType.Alliance)
            return;
        foreach (var notification in NotificationManager.Instance.GetNotifications(type))
        {
            // Whoever was put out has to know why, however late it is.
            if (notification?.AllianceParams is not { } news)
                continue;
            var isKick = news.AllianceNotificationType == NotificationAllianceType.Kicked;
            // An expired notice is skipped before Add, so its Uuid isn't stored. A kick skips the
            // expiry test and goes straight to Add: an old promotion is dropped here, while a kick
            // of the same age passes the first time and is stopped the second.
            if (!isKick && IsExpired(notification, "Alliance") || !_told.Add(notification.Uuid))
                continue;
            // The Uuid is already in _told, so a later change event won't bring this kick again:
            // it has to be kept here or told now. Other kinds don't wait for the session.
            if (isKick && !Toasts.HasSessionStarted)
                _kicksBefore.Add(notification);
            else
                Take(notification);
        }
    }

    /// <summary>What has changed in the alliance is fetched first, so that its screens and its news agree.</summary>
    void Take(Notification notification)
    {
        var news = notification.AllianceParams;
        // Compared with the alliance the player is in now, so a promotion, demotion or help
        // request from one they have left since gets no toast.
        var isOwn = news.AllianceId == LocalPlayer.AllianceId;
        // Looked up before any fetch, while the profile at hand may still list a member who has
        // been kicked. The result is dropped because the cases below test member for null.
        Manager.TryGetLocalProfileMember(news.ChangedUserId, out var member);
        switch (news.AllianceNotificationType)
        {
            // With the invitation section open no case fits and nothing is told, as the player is
            // already looking at the invitations. The null callback means that a failed fetch
            // tells nothing either.
            case NotificationAllianceType.Invite when !SectionID.Alliance_Invite.IsCurrent:
                Manager.FetchAllianceProfile(news.AllianceId, new CallbackContainer<AllianceProfile>(ShowInvitation, null));
                break;
            case NotificationAllianceType.Kicked:
                // The kick is told whether or not the fetch succeeds: a failure passes null, and
                // TellOfKick then uses words without a name.
                Manager.FetchAllianceProfile(news.AllianceId, new CallbackContainer<AllianceProfile>(former => TellOfKick(notification, former), _ => TellOfKick(notification, null)),
                    CallbackErrorHandling.LeaveToCaller);
                break;
            case NotificationAllianceType.Promotion when isOwn:
                TellAfterFetch(_localeSettings.AlliancePromotePlayerContext, GameEvents.TOASTS_SHOW_POSITIVE, NameOfRank(news.NewRankId));
                break;
            case NotificationAllianceType.Demotion when isOwn:
                TellAfterFetch(_localeSettings.AllianceDemotePlayerContext, GameEvents.TOASTS_SHOW_NEGATIVE);
                break;
            case NotificationAllianceType.NewLeader when isOwn:
                TellAfterFetch(_localeSettings.AllianceLeadershipTransferPlayerContext, GameEvents.TOASTS_SHOW_POSITIVE);
                break;
            case NotificationAllianceType.MemberKicked when member != null:
                TellAfterFetch(_localeSettings.AllianceKickMemberContext, GameEvents.TOASTS_SHOW_NEUTRAL, member.Name);
                break;
            case NotificationAllianceType.MemberPromoted when member != null:
                TellAfterFetch(_localeSettings.AlliancePromoteMemberContext, GameEvents.TOASTS_SHOW_POSITIVE, member.Name, NameOfRank(news.NewRankId));
                break;
            case NotificationAllianceType.MemberDemoted when member != null:
                TellAfterFetch(_localeSettings.AllianceDemoteMemberContext, GameEvents.TOASTS_SHOW_NEUTRAL, member.Name);
                break;
            case NotificationAllianceType.LeadershipTransferred when member != null:
                TellAfterFetch(_localeSettings.AllianceLeadershipTransferMemberContext, GameEvents.TOASTS_SHOW_POSITIVE, member.Name);
                break;
            case NotificationAllianceType.JobHelped when Hub.JobsManager.GetJob(news.JobId) is { } job:
                // The help list is fetched first, and the helper's name is read inside the
                // callback, from the members known by then. A job that GetJob doesn't find never
                // gets here.
                Manager.FetchAllianceJobHelpList(LocalPlayer.Alliance,
                    _ => Tell(_localeSettings.MemberSendsHelpContext, GameEvents.TOASTS_SHOW_POSITIVE, NameOfMember(news.HelperId), NameOf(job)));
                break;
            case NotificationAllianceType.JobHelpRequest when isOwn:
                Manager.FetchAllianceJobHelpList(LocalPlayer.Alliance,
                    _ => EnqueueToast(new Toast(ToastState.Standard, _localeSettings.AllianceMemberNeedHelpContext, _localeSettings.AllianceIconId, static _ => SectionID.Alliance_Help.Enter(),
                        GameEvents.TOASTS_SHOW_POSITIVE, null, NameOfMember(news.RequestingUserId), NameOfWork(news.JobType))));
                break;
        }
    }

    /// <param name="former">Null when the alliance has ended since.</param>
    void TellOfKick(Notification notification, AllianceProfile? former)
    {
        // If the player still counts as a member, the fetched profile decides: when it lists the
        // local player there is nothing to tell, otherwise the local state is behind and
        // TriggerPlayerKicked is called. A null profile takes the second way too. With another
        // alliance or none, the state is left alone.
        if (LocalPlayer.AllianceId == notification.AllianceParams.AllianceId)
        {
            // The player may have come back before the news.
            if (former?.LocalPlayer != null)
                return;
            Manager.TriggerPlayerKicked();
        }

        // Read only after the state above has been dealt with, so a kick the player already knows
        // of can still be applied locally without a second toast.
        var (id, seen) = (notification.Uuid, PersistentPrefsManager.Instance.GetStringList(KicksKey, true));
        if (seen.Contains(id))
            return;

        // An alliance that couldn't be fetched has no name to give, hence the other text and no
        // words. The id isn't stored at this point but by the two callbacks below.
        var (text, words) = former != null ? (_localeSettings.AllianceKickPlayerContext, new object[] { former.Name }) : (_localeSettings.AllianceKickEndedContext, []);
        // Whoever was put out twice reads it once.
        EnqueueOrCombineToast(new Toast(ToastState.Standard, text, _localeSettings.AllianceIconId, null, GameEvents.TOASTS_SHOW_NEGATIVE, null, words) { Told = () => RememberKick(id) },
            _ => RememberKick(id));
    }

    /// <summary>
    /// Moves the id to the end and keeps at most five, the newest last. From a, b, c, d, e, a new f
    /// gives b, c, d, e, f, while c again gives a, b, d, e, c.
    /// </summary>
    static void RememberKick(string id) => PersistentPrefsManager.Instance.SetStringList(KicksKey,
        [.. PersistentPrefsManager.Instance.GetStringList(KicksKey, true).Where(other => other != id).TakeLast(MostKicks - 1), id], true);

    void ShowInvitation(AllianceProfile alliance)
    {
        // A new invitation reopens an alliance whose earlier one was closed. Without this,
        // IsStillTrue would be false from the start.
        _closedInvitations.Remove(alliance.Id);
        EnqueueToast(new Toast(ToastState.Standard, _localeSettings.AllianceInvitationContext, _localeSettings.AllianceInvitationIconId, OpenInvitations,
            GameEvents.TOASTS_SHOW_POSITIVE, alliance, alliance.Name)
        { Timeout = ToastTimeout.Long, IsStillTrue = () => !_closedInvitations.Contains(alliance.Id) });
    }

    /// <summary>All invitations stand there: nobody has to be told of the next ones.</summary>
    void OpenInvitations(Toast toast)
    {
        var queue = Toasts.Context.ToastQueue;
        // ToList has to run before the queue is cleared, because Where is lazy and would find it
        // empty. Invitation toasts are known by their icon alone, so waiting ones about accepted,
        // rejected or sent invitations go too. The rest keep their order.
        var others = queue.Where(waiting => waiting.IconIdentifier != _localeSettings.AllianceInvitationIconId).ToList();
        queue.Clear();
        others.ForEach(queue.Enqueue);
        SectionID.Alliance_Invite.Enter();
    }

    /// <summary>
    /// The words are worked out by the caller before the fetch starts; only the toast waits for it.
    /// A failed fetch tells nothing.
    /// </summary>
    void TellAfterFetch(LocaleTextContext text, GameEvents sound, params object[] words) =>
        Manager.FetchAllianceProfile(LocalPlayer.AllianceId, new CallbackContainer<AllianceProfile>(_ => Tell(text, sound, words), null));

    /// <summary>
    /// The type of the second argument picks the overload: a string is an icon and gets the
    /// positive sound, a GameEvents value is a sound and gets the alliance icon.
    /// </summary>
    void Tell(LocaleTextContext text, string icon, params object[] words) => EnqueueToast(new Toast(ToastState.Standard, text, icon, null, GameEvents.TOASTS_SHOW_POSITIVE, null, words));
    void Tell(LocaleTextContext text, GameEvents sound, params object[] words) => EnqueueToast(new Toast(ToastState.Standard, text, _localeSettings.AllianceIconId, null, sound, null, words));

    static string NameOfRank(long rankId) => Manager.NameOfRank(Manager.AllianceSettings.GetRank(rankId));
    static string NameOfMember(string userId) => Manager.TryGetLocalProfileMember(userId, out var member) ? member.Name : "";

    /// <summary>Of others one knows only the kind.</summary>
    static string NameOfWork(JobType type) => LocaleUtilities.Localize(new LocaleTextContext("help_job_{0}", "alliances") { IdentifierParameters = [(int)type] }, false, false);

    string NameOf(Job job)
    {
        // The name below needs the job's ids, so they are asked for when missing. If they are
        // still null afterwards, 0 is used as the LocaId.
        if (job.IdRefs == null)
            Hub.JobsManager.SetJobIdRefs(job);
        // The job type decides which kind of name the LocaId is looked up in; a type not listed
        // here is taken for one that concerns a hull.
        var name = job.Type switch
        {
            JobType.StarbaseConstruction => _localeSettings.ModuleNameContext,
            JobType.Research => _localeSettings.ResearchNameContext,
            JobType.RepairFleet => _localeSettings.FleetNameContext,
            _ => _localeSettings.HullNameContext
        };
        return LocaleUtilities.Localize(new LocaleTextContext(name) { IdentifierParameters = [job.IdRefs?.LocaId ?? 0] }, false, false);
    }
}
