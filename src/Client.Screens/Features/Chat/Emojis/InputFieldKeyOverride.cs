using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Emojis;

/// <summary>Lets others have some keys of a text field first, such as the one that takes what is offered.</summary>
public class InputFieldKeyOverride : Behaviour
{
    [Stored] TextField _inputField;

    readonly Dictionary<Key, Func<bool>> _actions = [];

    protected override void OnCreated() => _inputField.TakeKey += Handle;

    protected override void OnDestroyed() => _inputField.TakeKey -= Handle;

    /// <param name="action">Answers whether it took the key; the field doesn't see it then.</param>
    public void AddAction(Key key, Func<bool> action) => _actions[key] = action;

    public bool RemoveAction(Key key) => _actions.Remove(key);

    public void ClearActions() => _actions.Clear();

    bool Handle(Key key) => _actions.TryGetValue(key, out var action) && action();
}
