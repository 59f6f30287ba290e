using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>Something to press.</summary>
public class Button : Selectable, IPointerClickHandler, ISubmitHandler
{
    [Stored] private EngineEvent clicked = new();

    public EngineEvent Clicked => clicked;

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
        if (IsActiveAndEnabled && IsInteractable())
        {
            clicked.Invoke();
        }
    }
}
