/*
 * Reads and moves the keyboard focus through the event system. An input module that implements
 * IInputTypeProvider gets the request with the player's index; otherwise the event system's own
 * selection is set and the index is ignored. Without an event system nothing happens.
 */
namespace Vantro.Client.UI;

/// <summary>Knows which element has the keyboard.</summary>
public partial class ScreenManager
{
    /// <summary>The player types, so keys mean letters.</summary>
    public static bool IsInputFocused
    {
        get
        {
            // A selected text field that is inactive in the hierarchy doesn't count, so it can't
            // keep keys from their other uses.
            var selected = Instance._eventSystem != null ? Instance._eventSystem.Selected : null;
            return selected != null && selected.ActiveInHierarchy && selected.GetComponent<TextField>() != null;
        }
    }

    IInputTypeProvider? InputTypes => _eventSystem != null ? _eventSystem.Module as IInputTypeProvider : null;

    public static void SetFocus(SceneObject target) => SetFocus(0, target);

    public static void SetFocus(int playerIndex, SceneObject target)
    {
        if (Instance.InputTypes is { } provider)
            provider.SelectControl(playerIndex, target);
        else if (Instance._eventSystem != null)
            Instance._eventSystem.Select(target);
    }

    public static void ClearFocus() => ClearFocus(0);

    public static void ClearFocus(int playerIndex)
    {
        if (Instance.InputTypes is { } provider)
            provider.ClearControl(playerIndex);
        else if (Instance._eventSystem != null)
            Instance._eventSystem.Select(null);
    }
}
