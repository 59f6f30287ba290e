using System;
using System.Collections.Generic;
using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>Base of all controls: knows whether it is hovered, pressed, selected or disabled.</summary>
public class Selectable : Behaviour, IPointerEnterHandler, IPointerExitHandler, IPointerDownHandler, IPointerUpHandler,
    ISelectHandler, IDeselectHandler, IMoveHandler
{
    private static readonly LiveSet<Selectable> Running = new();
    [Stored] private bool interactable = true;

    /// <summary>Whether keys can reach it.</summary>
    [Stored] private bool navigable = true;

    /// <summary>Whether it follows something of the scene.</summary>
    [Stored] private bool floats;
    private bool isInside, isPressed, isSelected;

    public event Action<SelectableState>? StateChanged;

    public static IReadOnlyList<Selectable> All => Running.Members;

    /// <summary>The control's own switch. See <see cref="IsInteractable"/> for what counts.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable != value)
            {
                interactable = value;
                Release();
                ShowState(instant: false);
            }
        }
    }

    public bool Navigable { get => navigable; set => navigable = value; }

    /// <inheritdoc cref="floats"/>
    public bool Floats => floats;

    public SelectableState State { get; private set; }

    /// <summary>Whether it shows that it is selected also after a click.</summary>
    protected virtual bool AlwaysShowsSelection => false;

    /// <summary>Whether it answers the player: neither it nor a group above is switched off.</summary>
    public bool IsInteractable() => interactable && CanvasGroup.AllowsInteraction(Transform);

    public void Select() => EventSystem.Current?.Select(SceneObject);

    public virtual void OnPointerEnter(PointerEvent e)
    {
        isInside = true;
        ShowState(instant: false);
    }

    public virtual void OnPointerExit(PointerEvent e)
    {
        isInside = false;
        ShowState(instant: false);
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (e.Button == MouseButton.Left && IsInteractable())
        {
            isPressed = true;
            Select();
            ShowState(instant: false);
        }
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        isPressed = false;
        ShowState(instant: false);
    }

    public virtual void OnSelect(UiEvent e)
    {
        isSelected = true;
        ShowState(instant: false);
        if (EventSystem.Current is { ShowsFocus: true } && SceneObject.GetComponentInParent<ScrollView>() is { } view)
        {
            view.Reveal(UiTransform!);
        }
    }

    public virtual void OnDeselect(UiEvent e)
    {
        isSelected = false;
        ShowState(instant: false);
    }

    public virtual void OnMove(MoveEvent e)
    {
        if (Navigation.Towards(this, e.Direction) is { } next)
        {
            e.Use();
            next.Select();
        }
    }

    protected override void OnEnabled()
    {
        Running.Add(this);
        ShowState(instant: true);
    }

    protected override void OnDisabled()
    {
        Running.Remove(this);
        Release();
        if (isSelected && EventSystem.Current is { } events && ReferenceEquals(events.Selected, SceneObject))
        {
            events.Select(null);
        }

        isSelected = false;
    }

    protected override void OnCanvasChanged() => ShowState(instant: false);

    private void Release() => (isInside, isPressed) = (isInside && IsActiveAndEnabled, false);

    internal void ShowState(bool instant)
    {
        var state = !IsInteractable() ? SelectableState.Disabled
            : isPressed ? SelectableState.Pressed
            : isSelected && (AlwaysShowsSelection || EventSystem.Current is { ShowsFocus: true }) ? SelectableState.Selected
            : isInside ? SelectableState.Hovered
            : SelectableState.Normal;
        if (state == State && !instant)
        {
            return;
        }

        State = state;
        for (var i = 1; i < SceneObject.Components.Count; i++)
        {
            if (SceneObject.Components[i] is ISelectableLook look)
            {
                look.Show(state, instant);
            }
        }

        StateChanged?.Raise(state);
    }
}
