namespace Vantro.Client.Tools;

/// <summary>Whether the way to the tools is seen. Whoever wants to see the game as players do hides it; the console brings it back while it is open.</summary>
public static class DebugButtonsEvent
{
    const string ShownKey = "ForceShowLowerDebugButtons";

    public static HubEvent OnDebugButtonsVisibilityChange;

    public static bool AreShown => DeveloperTools.AreOn && (IsWanted || DevConsoleInput.DevConsoleActive);

    public static bool IsWanted
    {
        get => UserPrefs.GetBool(ShownKey, true, addUserKey: false);
        set
        {
            UserPrefs.SetBool(ShownKey, value, addUserKey: false);
            UserPrefs.Save();
            TriggerDebugButtonsVisibilityChange();
        }
    }

    public static void TriggerDebugButtonsVisibilityChange() => OnDebugButtonsVisibilityChange.Raise();
}
