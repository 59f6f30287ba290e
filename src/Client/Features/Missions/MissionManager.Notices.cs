using System;
using System.Collections.Generic;
using System.Linq;
using Notice = Vantro.Orvex.HUD.MissionsNotificationPopoutDataContext;
using Priority = Vantro.Orvex.Missions.MissionNotificationPriority;

namespace Vantro.Orvex.Missions;

/// <summary>Notices wait here until the HUD has room: the most urgent kind first, then the mission that leads the player. Nobody is disturbed while people talk.</summary>
public partial class MissionManager : IMissionNotificationManager
{
    const long AnyObjective = -1;
    const Priority OfObjectives = Priority.ObjectiveProgress | Priority.ObjectiveStarted;
    const Priority Everything = Priority.Announcement | Priority.ObjectiveProgress | Priority.MissionComplete | Priority.ObjectiveStarted;

    readonly LinkedList<Notice> _pendingNotifications = new();
    IMissionNotificationHandler? _handler;

    /// <summary>The star of the goal that the HUD has shown last; -1 for one that can be reached anywhere.</summary>
    public long GoalSystem { get; private set; } = -1;

    /// <summary>There is news. A goal that only waits for its place on the screen is none, nor is what comes after the lessons.</summary>
    public bool HasMissionNotification => _pendingNotifications.Any(static notice => notice is not { IsPersistent: true, CategoryPriority: Priority.ObjectiveStarted }
        && (notice.MissionData is not { } mission || !HasToWait(mission)));

    /// <summary>Something waits for its place that stays there until the player has dealt with it.</summary>
    /// <param name="besides">A mission that doesn't count.</param>
    public bool HasLastingNotice(long besides) => _pendingNotifications.Any(notice => notice is { IsPersistent: true, MissionData: { } mission } && mission.Id != besides);

    /// <summary>A lesson may point at the notice of its mission: until it is over, the goals of the day leave that place free. So they do before there is a menu, whose number tells of their pay.</summary>
    public static bool HasToWait(IMission mission) => IsDaily(mission) && (TutorialManager.Instance.HasStepAhead || !TutorialManager.HasMenu);

    /// <summary>Whether something that the player is to do waits for its place and could take it now, other than the goals of the day.</summary>
    public bool HasGoalWaiting => IsDialogueQueueEmpty() && _pendingNotifications.Any(notice =>
        notice is { IsPersistent: true, CategoryPriority: Priority.ObjectiveStarted, MissionData: { } mission } && !IsDaily(mission) && !IsToBeIntroduced(notice));

    /// <summary>Pay for what a player does beside the story. It needn't keep the place of what comes next.</summary>
    public static bool IsPayBesideStory(Notice notice) => notice is { CategoryPriority: Priority.MissionComplete, MissionData: { } mission } && (IsDaily(mission) || IsForStranger(mission));

    static bool IsForStranger(IMission mission) => mission.IsContract && !IsDaily(mission) && mission.Type != MissionType.Challenge;

    /// <summary>What comes first on the screen, the lowest first. What a lesson asks for comes before the pay for other work.</summary>
    public (Priority Kind, int Rank) TurnOf(Notice notice) => notice.MissionData is not { } mission ? (notice.CategoryPriority, 0)
        : (notice.CategoryPriority == Priority.MissionComplete && IsForStranger(mission) && !TutorialManager.IsTutorialCompleted() && TutorialManager.Instance.HasStepAhead ? Priority.ObjectiveStarted : notice.CategoryPriority, RankOf(mission));

    public void RegisterHandler(IMissionNotificationHandler handler)
    {
        if (_handler != null && _handler != handler)
            Debug.LogErrorFormat("MissionManager - cannot register a new notification handler as {0} is already registered", _handler);
        else
            _handler = handler;
    }

    public void UnregisterHandler(IMissionNotificationHandler handler)
    {
        if (_handler != null && _handler != handler)
            Debug.LogErrorFormat("MissionManager - cannot unregister {0} as it does not match current handler {1}", handler, _handler);
        else
            _handler = null;
    }

    /// <summary>Offers them to the HUD, one after the other.</summary>
    /// <returns>Whether it took one.</returns>
    public bool TryProcessNextNotification()
    {
        if (_handler == null || MissionDialogueActive || !IsDialogueQueueEmpty())
            return false;

        var taken = _pendingNotifications.First;
        while (taken != null && (IsToBeIntroduced(taken.Value) || !_handler.ProcessNotification(taken.Value)))
            taken = taken.Next;

        if (taken?.Value is { CategoryPriority: Priority.ObjectiveStarted, ObjectiveData: { } goal })
            GoalSystem = goal.TryGetTargetAddress(out var place) ? place.System : -1;
        // What it replaced may have come back meanwhile.
        if (taken is { List: not null })
            _pendingNotifications.Remove(taken);
        return taken != null;
    }

    public void HandleNewNotification(Priority priority, IMission missionData, IMissionObjective? objectiveData)
    {
        if (missionData.IsArchived || missionData.Type == MissionType.Challenge)
            return;

        InsertQueuedNotification(new Notice(priority, missionData, objectiveData));
        if (!MissionDialogueActive)
            TryProcessNextNotification();
    }

    /// <summary>A notice that tells of the same progress takes the place of the older one.</summary>
    public void InsertQueuedNotification(Notice notification)
    {
        var objective = notification.ObjectiveData?.Id ?? AnyObjective;
        var inserted = false;
        for (var (entry, next) = (_pendingNotifications.First, default(LinkedListNode<Notice>)); entry != null; entry = next)
        {
            next = entry.Next;
            var other = entry.Value;
            if (other.CategoryPriority <= notification.CategoryPriority && IsAbout(other, notification.MissionData?.Id, objective))
            {
                if (inserted)
                {
                    _pendingNotifications.Remove(entry);
                    return;
                }

                if (notification.CategoryPriority == Priority.ObjectiveProgress && other.CategoryPriority == Priority.ObjectiveProgress && other.ObjectiveData?.Id == objective)
                {
                    other.UpdateFrom(notification);
                    inserted = true;
                }
            }
            else if (!inserted && TurnOf(other).CompareTo(TurnOf(notification)) > 0)
            {
                _pendingNotifications.AddBefore(entry, notification);
                inserted = true;
            }
        }

        if (!inserted && notification.CategoryPriority != Priority.None)
            _pendingNotifications.AddLast(notification);
    }

    /// <param name="objectiveId">-1 for all of the mission.</param>
    /// <param name="removeIfDisplayed">Also takes it off the screen.</param>
    public void RemoveAllNotificationsInPriorityMask(Priority priorityMask, long missionId, long objectiveId, bool removeIfDisplayed) =>
        RemoveMissionsFromQueue(notice => (notice.CategoryPriority & priorityMask) != 0 && IsAbout(notice, missionId, objectiveId), removeIfDisplayed);

    public void RemoveAllNotificationsOfPriorityAndMissionType(Priority priorityMask, MissionType type, bool removeIfDisplayed) =>
        RemoveMissionsFromQueue(notice => (notice.CategoryPriority & priorityMask) != 0 && notice.MissionData?.Type == type, removeIfDisplayed);

    public void RemoveMissionsFromQueue(Func<Notice, bool> predicate, bool removeIfDisplayed)
    {
        for (var (entry, next) = (_pendingNotifications.First, default(LinkedListNode<Notice>)); entry != null; entry = next)
        {
            next = entry.Next;
            if (predicate(entry.Value))
                _pendingNotifications.Remove(entry);
        }

        if (removeIfDisplayed)
            _handler?.HideNotificationIfMatchingPredicate(predicate);
    }

    public Priority GetPriorityOfFirstQueued() => _pendingNotifications.First?.Value.CategoryPriority ?? Priority.None;

    public Notice? PopFirstQueued()
    {
        var first = _pendingNotifications.First?.Value;
        if (first != null)
            _pendingNotifications.RemoveFirst();
        return first;
    }

    public void ReturnNotificationToQueue(Notice notification)
    {
        // Nobody is asked again for what is done.
        if (notification is { CategoryPriority: Priority.ObjectiveStarted, MissionData.IsComplete: true })
            return;
        InsertQueuedNotification(notification);
        if (notification is { CategoryPriority: Priority.MissionComplete, MissionData: { } mission })
            AddCompletePip(mission.Id);
    }

    /// <summary>Whoever calls speaks of it first. While nobody talks to whom has just come back, the notice alone says what there is to do.</summary>
    public bool IsToBeIntroduced(Notice notice) => !Homecoming.IsSettlingIn && notice.MissionData is { } mission && (notice.CategoryPriority == Priority.MissionComplete ? IsToBeToldOf(mission)
        : notice is { CategoryPriority: Priority.ObjectiveStarted, ObjectiveData: { } step } && IsFirst(mission, step) && IsToSpeakOf(step));

    static bool IsAbout(Notice notice, long? missionId, long objectiveId) =>
        notice.MissionData?.Id == missionId && (objectiveId == AnyObjective || notice.ObjectiveData?.Id == objectiveId);
}
