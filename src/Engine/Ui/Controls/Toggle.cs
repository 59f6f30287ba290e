using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>A switch. In a group only one is on.</summary>
public class Toggle : Selectable, IPointerClickHandler, ISubmitHandler
{
    [Stored] private bool isOn;

    /// <summary>Shown while it is on.</summary>
    [Stored(Optional = true)] private SceneObject? mark;
    [Stored(Optional = true)] private ToggleGroup? group;
    [Stored] private EngineEvent<bool> changed = new();

    private double _deafUntil;

    /// <summary>Raised only when the value really changes, also by code.</summary>
    public EngineEvent<bool> Changed => changed;

    public bool IsOn { get => isOn; set => Set(value, tell: true); }

    public ToggleGroup? Group
    {
        get => group;
        set
        {
            Leave();
            group = value;
            Join();
        }
    }

    public SceneObject? Mark { get => mark; set => mark = value; }

    public void SetQuietly(bool on) => Set(on, tell: false);

    /// <summary>The second half of a double click doesn't take the first one back.</summary>
    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == MouseButton.Left && Clock.UnscaledTime >= _deafUntil)
        {
            _deafUntil = Clock.UnscaledTime + Button.DoubleClickTime;
            Flip();
        }
    }

    public virtual void OnSubmit(UiEvent e) => Flip();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Join();
        ShowMark();
    }

    protected override void OnDisabled()
    {
        Leave();
        base.OnDisabled();
    }

    private void Flip()
    {
        if (IsActiveAndEnabled && IsInteractable())
        {
            IsOn = !isOn;
        }
    }

    private void Set(bool on, bool tell)
    {
        if (on == isOn || (!on && IsActiveAndEnabled && group != null && group!.Keeps(this)))
        {
            return;
        }

        isOn = on;
        ShowMark();
        if (on && IsActiveAndEnabled && group != null)
        {
            group!.TurnOthersOff(this, tell);
        }

        if (tell)
        {
            changed.Invoke(on);
        }
    }

    private void ShowMark()
    {
        if (mark != null)
        {
            mark!.SetActive(isOn);
        }
    }

    private void Join()
    {
        if (group != null && IsActiveAndEnabled)
        {
            group!.Add(this);
        }
    }

    private void Leave()
    {
        if (group is not null)
        {
            group.Remove(this);
        }
    }
}
