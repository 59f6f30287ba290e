using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>Something to press.</summary>
public class Button : Selectable, IPointerClickHandler, ISubmitHandler
{
    /// <summary>Seconds in which the second half of a double click comes.</summary>
    public const double DoubleClickTime = 0.4;

    [Stored] private EngineEvent clicked = new();

    private double _deafUntil;

    public EngineEvent Clicked => clicked;

    /// <summary>Say so when the next press does something else than the last one: whoever double-clicks hasn't read yet what.</summary>
    public void ChangeMeaning() => _deafUntil = Clock.UnscaledTime + DoubleClickTime;

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == MouseButton.Left)
        {
            Press();
        }
    }

    public virtual void OnSubmit(UiEvent e) => Press();

    private void Press()
    {
        if (IsActiveAndEnabled && IsInteractable() && Clock.UnscaledTime >= _deafUntil)
        {
            clicked.Invoke();
        }
    }
}
