/*
 * Ties a button widget to its context and click callback, and colours it through an integer
 * parameter of an optional animator. Bind attaches the context, looks the parameter up and
 * subscribes the callback; Release undoes the context and the callback. A colour that can't be
 * shown yet is kept in _waitingState until ApplyStateWhenActive is called.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>A button of a screen with what it says, and a colour of its own that waits while the button is off.</summary>
[Serializable]
public class ButtonAndContextWrapper
{
    public readonly int IsSpecialStateHash = NameHash.Of("IsSpecial");

    [Stored] public GenericButtonWidget Widget = null!;
    [Stored(Optional = true)] public Animator? Animator;
    [Stored] public GenericButtonContext Context = new();

    AnimatorParameterInfo _info;
    bool _isDirty;
    ButtonState _waitingState = ButtonState.NoState;

    public enum ButtonState
    {
        NoState = -1, Green = 0, Blue = 1, Gold = 2, LightBlue = 3
    }

    /// <summary>False without a button.</summary>
    public bool Bind(IDataContextProvider provider, Action callback)
    {
        if (Widget == null)
            return false;

        Widget.BindDataContext(provider, Context);
        FindParameter();
        if (callback != null)
            Widget.SubscribeToOnClick(callback);
        return true;
    }

    public void Release(Action callback)
    {
        if (Widget == null)
            return;

        Widget.ReleaseDataContext();
        // This must be the callback that was given to Bind, or that one stays subscribed.
        if (callback != null)
            Widget.UnsubscribeFromOnClick(callback);
    }

    public void SetButtonState(ButtonState state)
    {
        if (Animator == null)
        {
            Debug.LogErrorFormat("{0}::SetButtonState this.Animator is null", GetType().FullName);
            return;
        }

        var canShow = _info.IsPresent && Animator.SceneObject.ActiveInHierarchy && Animator.IsInitialised;
        // Gold set on an inactive button is kept as the waiting state and the parameter is looked
        // up again for the next try. Once the button is active, ApplyStateWhenActive writes 2 and
        // clears the wait. A second colour set meanwhile replaces the first.
        if (canShow)
            Animator.SetIntegerWrapper(IsSpecialStateHash, (int)state);
        else
            FindParameter();
        (_isDirty, _waitingState) = (!canShow, canShow ? ButtonState.NoState : state);
    }

    /// <summary>Brings a button up to date that has just come back.</summary>
    public void ApplyStateWhenActive()
    {
        // If the animator still isn't ready, SetButtonState marks the same state as waiting again,
        // so calling this repeatedly loses nothing.
        if (_isDirty)
            SetButtonState(_waitingState);
    }

    public void SetSemaphoreIdentifiers(int semaphoreID)
    {
        if (Widget != null)
            Widget.SemaphoreButtonListener.SetSemaphoreIdentifiers(semaphoreID);
    }

    void FindParameter() => _info = new AnimatorParameterInfo(Animator, IsSpecialStateHash, true);
}
