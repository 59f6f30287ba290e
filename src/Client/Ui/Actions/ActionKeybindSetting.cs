#nullable enable
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Actions;

/// <summary>The key that does what an action's button does.</summary>
public class ActionKeybindSetting : SettingsAsset
{
    [Stored] Domain _domain;
    [Stored] ActionType _actionType;
    [Stored(Optional = true)] InputActions? _inputActions;
    [Stored] string _inputAction = "";

    public Domain Domain => _domain;
    public ActionType ActionType => _actionType;

    /// <summary>The one of all screens, so that a key that the player chose counts here too.</summary>
    public InputAction? InputAction => _inputActions == null ? null : _inputActions.Find(_inputAction);
}
