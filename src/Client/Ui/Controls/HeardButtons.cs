using System;
using System.Collections.Generic;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

/// <summary>The clicks that a screen or widget hears for a while, and then all at once no more.</summary>
struct HeardButtons
{
    List<(EngineObject Button, Action OnClick)>? _heard;

    /// <summary>A button that the template leaves out is null.</summary>
    public void Add(GenericButtonWidget? button, Action onClick)
    {
        if (TryKeep(button, onClick))
            button.SubscribeToOnClick(onClick);
    }

    /// <inheritdoc cref="Add(GenericButtonWidget?, Action)"/>
    public void Add(Button? button, Action onClick)
    {
        if (TryKeep(button, onClick))
            button!.Clicked.Add(onClick);
    }

    public readonly void Forget()
    {
        foreach (var (button, onClick) in _heard ?? [])
        {
            if (button is Button plain)
                plain.Clicked.Remove(onClick);
            else
                ((GenericButtonWidget)button).UnsubscribeFromOnClick(onClick);
        }

        _heard?.Clear();
    }

    /// <summary>Whoever is bound twice still hears a click once.</summary>
    bool TryKeep(EngineObject? button, Action onClick)
    {
        if (button == null || _heard?.Contains((button, onClick)) == true)
            return false;

        (_heard ??= []).Add((button, onClick));
        return true;
    }
}
