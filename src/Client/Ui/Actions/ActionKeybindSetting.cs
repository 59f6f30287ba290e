namespace Vantro.Orvex.Actions;

/// <summary>The key that does what an action's button does.</summary>
public class ActionKeybindSetting : SettingsAsset
{
    [Stored] Domain _domain;
    [Stored] ActionType _actionType;

    /// <summary>A name from ShortcutsManager.master.xml.</summary>
    [Stored] string _shortcut = "";

    public Domain Domain => _domain;
    public ActionType ActionType => _actionType;
    public InputAction? InputAction => ShortcutsManager.Instance.Find(_shortcut);
}
