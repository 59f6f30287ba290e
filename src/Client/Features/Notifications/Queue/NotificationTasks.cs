using System;

namespace Vantro.Orvex.Notifications;

// The steps of the graph that lets notifications go, one after the other.

/// <summary>Holds when the player isn't on the way to another place.</summary>
public class CheckSceneManager : ConditionTask
{
    protected override bool OnCheck() => !SectionManager.IsChanging && NotificationManager.CurrentSceneStatus != NotificationSceneStatus.Off;
}

/// <summary>No dialog wants an answer.</summary>
public class CheckScreenManager : ConditionTask
{
    protected override bool OnCheck() => !ScreenManager.IsDialogShowing;
}

/// <summary>Somebody speaks to the player.</summary>
public class CheckIfDialogIsActive : ConditionTask
{
    protected override bool OnCheck() => DialogueSystem.IsDialogueActive();
}

/// <summary>Takes the first category of which something waits and nothing is shown.</summary>
public class ChooseNotificationCategory : ConditionTask
{
    static readonly NotificationCategory[] Categories = Enum.GetValues<NotificationCategory>();

    [Stored] BlackboardParameter<NotificationCategory> _category = new();

    protected override bool OnCheck()
    {
        var manager = NotificationManager.Instance;
        foreach (var category in Categories)
        {
            if (category == NotificationCategory.Ignore || manager.IsCategoryBusy(category) || !manager.CheckNotificationsQueue(category))
                continue;

            _category.Value = category;
            return true;
        }

        return false;
    }
}

/// <summary>The place where the player is shows this category.</summary>
public class CheckIfSpecificNotificationAllowed : ConditionTask
{
    [Stored] BlackboardParameter<NotificationCategory> _category = new();

    protected override bool OnCheck() => NotificationManager.CurrentSceneStatus switch
    {
        NotificationSceneStatus.All => true,
        NotificationSceneStatus.GeneralOnly => _category.Value == NotificationCategory.General,
        _ => false
    };
}

/// <summary>Tells the features that it is this one's turn. None of them keeps it so far, so that the next may follow.</summary>
public class ProcessNotification : ActionTask
{
    [Stored] BlackboardParameter<NotificationCategory> _category = new();

    protected override void OnExecute()
    {
        var next = NotificationManager.Instance.PopNextNotification(_category.Value);
        if (next != null)
        {
            NotificationManager.OnShowUINotification.Raise(next);
            next.Consume();
        }

        EndAction(next != null);
    }
}
