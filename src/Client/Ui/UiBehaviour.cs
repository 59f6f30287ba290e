using System;

namespace Vantro.Client.UI;

/// <summary>What the parts of screens share: what they hear ends by itself.</summary>
public abstract class UiBehaviour : Behaviour
{
    protected static SectionManager Sections => Hub.SectionManager;
    protected static UIManager Popups => UIManager.Instance;

    /// <summary>Hears the button, if there is one, as long as <c>Hear</c> lasts.</summary>
    protected void OnClick(GenericButtonWidget? button, Action handler)
    {
        if (button != null)
            Hear(button.SemaphoreButtonListener.onClick, handler);
    }

    /// <inheritdoc cref="OnClick(GenericButtonWidget?, Action)"/>
    protected void OnClick(Button? button, Action handler)
    {
        if (button != null)
            Hear(button.Clicked, handler);
    }

    /// <summary>Follows a model, if there is one.</summary>
    protected void Hear(DirtyFlagsObservable? changes, Action<int> listener, int flags = DirtyFlagsObservable.AllFlags)
    {
        if (changes == null)
            return;

        changes.Subscribe(listener, flags);
        KeepHeard(changes, listener);
    }
}
