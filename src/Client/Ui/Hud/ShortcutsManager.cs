using System;
using Vantro.Client.Core;
using Vantro.Engine.Input;

namespace Vantro.Orvex.HUD;

[NotBuilt]
public class ShortcutsManager
{
    public static ShortcutsManager Instance { get; } = new();

    public ShortcutsLocaleSettings ShortcutsLocale { get; } = new();

    public void SetSettings(ShortcutsSettings settings)
    {
    }

    public void SubscribeToBindingOverrideChange(InputAction action, int bindingIndex, Action callback)
    {
    }

    public void UnsubscribeToBindingOverrideChange(InputAction action, int bindingIndex, Action callback)
    {
    }

    public void ShowBindingModificationPopup(InputAction action, int bindingIndex)
    {
    }
}
