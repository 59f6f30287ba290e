/*
 * Shows and hides a panel as its toggle goes on and off. OnToggled does the work, once at the
 * start and then at each change while it is registered. Registering is left to an owner such as
 * TabbedPanelController, which also has to unregister it.
 */
namespace Vantro.Client.UI;

/// <summary>A panel that is there while its toggle is on.</summary>
public class TabbedPanel : Behaviour
{
    [Stored(Optional = true)] Toggle? _toggleButton;
    [Stored(Optional = true)] VisibilityController? _panel;
    [Stored] bool _forceVisible;

    public Toggle? Button => _toggleButton;

    /// <summary>
    /// Without a toggle it reads false, and setting it has no effect.
    /// </summary>
    public bool IsOn
    {
        get => _toggleButton != null && _toggleButton.IsOn;
        set
        {
            if (_toggleButton != null)
                _toggleButton.IsOn = value;
        }
    }

    protected override void OnCreated()
    {
        // A panel that was assigned goes before one on the same object.
        if (_panel == null)
            _panel = GetComponent<VisibilityController>();
    }

    protected override void OnStarted()
    {
        if (_panel != null)
            _panel.Force = _forceVisible;
        // Brings the panel in line with the toggle as it stands, without waiting for a change.
        OnToggled(IsOn);
    }

    public void RegisterToggleHandler()
    {
        if (_toggleButton != null)
            _toggleButton.Changed.Add(OnToggled);
    }

    public void UnregisterToggleHandler()
    {
        if (_toggleButton != null)
            _toggleButton.Changed.Remove(OnToggled);
    }

    public void OnToggled(bool on)
    {
        if (_panel == null)
            return;

        if (on)
            _panel.Show();
        else
            _panel.Hide();
    }
}
