namespace Vantro.Client.UI;

/// <summary>Shows a picture while it is on. Each click changes it.</summary>
public class ToggleButton : Behaviour
{
    [Stored] Image _targetGraphic;
    [Stored] bool _isOn;
    [Stored] Button _button;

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
        _button.Clicked.Add(Toggled);
        Refresh();
    }

    public void Toggled() => IsOn = !_isOn;

    public void Refresh() => _targetGraphic.Enabled = _isOn;
}
