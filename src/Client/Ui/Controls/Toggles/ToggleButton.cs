using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

/// <summary>Shows a picture while it is on. Each click changes it.</summary>
public class ToggleButton : Behaviour
{
    [Stored(Optional = true)] Image? _targetGraphic;
    [Stored] bool _isOn;
    [Stored(Optional = true)] Button? _button;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            _isOn = value;
            Refresh();
        }
    }

    protected override void OnCreated()
    {
        if (_button != null)
            _button.Clicked.Add(Toggled);
        Refresh();
    }

    protected override void OnDestroyed()
    {
        if (_button != null)
            _button.Clicked.Remove(Toggled);
    }

    public void Toggled() => IsOn = !_isOn;

    public void Refresh()
    {
        if (_targetGraphic != null)
            _targetGraphic.Enabled = _isOn;
    }
}
