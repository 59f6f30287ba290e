using System;

/// <summary>The switch that turns the order of a list round.</summary>
public class SortWidgetDirectionalToggle : Behaviour
{
    static readonly int IsOnHash = NameHash.Of("IsOn");

    /// <summary>Gets true for upwards. Set it before <see cref="Initialise"/>.</summary>
    public Action<bool>? OnValueChanged;

    [Stored] Toggle _toggle;
    [Stored] Animator _animator;

    // The very one that the toggle was given.
    Action<bool>? _connected;

    public bool IsOn { get => _toggle.IsOn; set => _toggle.IsOn = value; }

    protected override void OnCreated() => Initialise();

    protected override void OnDestroyed() => Uninitialise();

    public void Initialise()
    {
        if (_connected != null || OnValueChanged == null)
            return;

        _connected = OnValueChanged;
        _toggle.Changed.Add(_connected);
        _toggle.Changed.Add(ToggleAnim);
    }

    public void Uninitialise()
    {
        if (_connected == null)
            return;

        _toggle.Changed.Remove(_connected);
        _toggle.Changed.Remove(ToggleAnim);
        _connected = null;
    }

    public void ToggleAnim(bool enabled) => _animator.SetBoolWrapper(IsOnHash, enabled);
}
