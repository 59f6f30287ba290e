/*
 * Raises Selected with the entry's value and index when its toggle switches on, and copies the
 * toggle's state into an optional animator. SetWidgetData starts listening to the toggle; clearing
 * the data or releasing the context stops it.
 */
using System;

/// <summary>Says which entry of its group the player has switched on.</summary>
public class ToggleWidget<T> : Widget<T> where T : IToggleGroupWidgetDataContext
{
    static readonly int TogglePropertyHash = NameHash.Of("isOn");
    static readonly int IsContextSetPropertyHash = NameHash.Of("contextSet");

    [Stored] Toggle _toggle;
    [Stored(Optional = true)] Animator? _toggleStateAnimator;
    [Stored] bool _postGameEvent;
    [Stored(Optional = true)] HashedGameEvent? _gameEvent;

    /// <summary>The entry's value and its place.</summary>
    public event Action<object, int>? Selected;

    public bool IsOn
    {
        get => _toggle.IsOn;
        set
        {
            _toggle.IsOn = value;
            // Told here directly, so the animator follows even while the toggle isn't being
            // listened to.
            Tell(TogglePropertyHash, value);
        }
    }

    public void OnValueChanged(bool newValue)
    {
        // Switching off raises nothing, but the animator and the optional game event below still
        // get both directions.
        if (newValue && m_context != null)
            Selected?.Raise(m_context.Value, m_context.Index);
        Tell(TogglePropertyHash, newValue);
        if (_postGameEvent && _gameEvent != null)
            _gameEvent.Post(SceneObject);
    }

    protected override void SetWidgetData()
    {
        // Removing first keeps a single subscription when data is set twice without a clear
        // between.
        Follow(false);
        Follow(true);
        Tell(IsContextSetPropertyHash, true);
    }

    protected override void ClearWidgetData() => Follow(false);

    protected override void OnAboutToReleaseContext() => Follow(false);

    void Follow(bool follow)
    {
        if (follow)
            _toggle.Changed.Add(OnValueChanged);
        else
            _toggle.Changed.Remove(OnValueChanged);
    }

    void Tell(int parameter, bool value)
    {
        if (_toggleStateAnimator != null)
            _toggleStateAnimator.SetBoolSafe(parameter, value);
    }
}
