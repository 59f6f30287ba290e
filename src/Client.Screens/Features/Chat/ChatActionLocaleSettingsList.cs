using System.Collections.Generic;

namespace Vantro.Orvex.Actions;

/// <summary>What can be done with a message, and with the bookmark that it may bring.</summary>
public class ChatActionLocaleSettingsList : ActionLocaleSettingsList
{
    [Stored] ActionLocaleSetting _bookmarkAction = null!;

    /// <summary>How many of the last actions are about the bookmark.</summary>
    public int GetNumberOfBookmarkActionLocaleSettings() => 1;

    /// <summary>One setting serves all types.</summary>
    public bool TryGetSettingsForBookmarkType(ActionType type, ref ActionLocaleSetting? result) => (result = _bookmarkAction) != null;

    protected override List<ActionLocaleSetting> GetActionListInternal()
    {
        var list = base.GetActionListInternal();
        list.Add(_bookmarkAction);
        return list;
    }
}
