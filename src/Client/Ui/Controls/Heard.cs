using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>The clicks and the news that a screen or widget hears for a while, and then all at once no more.</summary>
struct Heard
{
    List<(EngineObject Button, Action OnClick)>? _buttons;
    HeardNews _news;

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

    /// <inheritdoc cref="HeardNews.Keep"/>
    public void Keep(IListeners joined, Delegate listener) => _news.Keep(joined, listener);

    public readonly void Forget()
    {
        _news.Forget();
        foreach (var (button, onClick) in _buttons ?? [])
        {
            if (button is Button plain)
                plain.Clicked.Remove(onClick);
            else
                ((GenericButtonWidget)button).UnsubscribeFromOnClick(onClick);
        }

        _buttons?.Clear();
    }

    /// <summary>Whoever is bound twice still hears a click once.</summary>
    bool TryKeep(EngineObject? button, Action onClick)
    {
        if (button == null || _buttons?.Contains((button, onClick)) == true)
            return false;

        (_buttons ??= []).Add((button, onClick));
        return true;
    }
}
