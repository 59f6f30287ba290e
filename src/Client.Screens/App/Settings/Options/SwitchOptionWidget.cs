namespace Vantro.Orvex.GameSettings;

/// <summary>A row that is on or off. Drawing it never counts as the player's doing.</summary>
public abstract class SwitchOptionWidget<T> : OptionWidget<T> where T : OptionContext
{
    protected static readonly int IsOnHash = NameHash.Of("isOn");

    [Stored] Toggle _toggle;
    [Stored(Optional = true)] protected Animator? _toggleStateAnimator;

    /// <summary>Tells the tutorials and whoever listens of each switch.</summary>
    [Stored] bool _postGameEvent;
    [Stored(Optional = true)] HashedGameEvent? _gameEvent;

    protected abstract bool IsOn { get; }

    protected override void OnCreated()
    {
        if (_toggleStateAnimator == null)
            _toggleStateAnimator = _toggle.GetComponent<Animator>();
    }

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _toggle.Changed.Remove(OnToggled);
        Hear(_toggle.Changed, OnToggled);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var isOn = IsOn;
        _toggle.SetQuietly(isOn);
        _toggleStateAnimator.SetBoolWrapper(IsOnHash, isOn);
    }

    /// <summary>The player switched it.</summary>
    protected abstract void Switch(bool isOn);

    void OnToggled(bool isOn)
    {
        Switch(isOn);
        if (_postGameEvent && _gameEvent != null)
            _gameEvent.Post(SceneObject);
    }
}
