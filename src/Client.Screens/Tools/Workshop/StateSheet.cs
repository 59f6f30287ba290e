using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Shows each control below it in every state that it has, a row for each.</summary>
public sealed class StateSheet : Behaviour
{
    static readonly (string Name, Func<SceneObject, bool> Apply)[] States =
    [
        ("NORMAL", static _ => true),
        ("HOVERED", static control => Show(control, SelectableState.Hovered)),
        ("PRESSED", static control => Show(control, SelectableState.Pressed)),
        ("FOCUSED", static control => Show(control, SelectableState.Selected)),
        ("DISABLED", static control => (control.GetComponent<Selectable>()!.Interactable = false) || true),
        ("CHOSEN", static control => TurnOn(control) || Set(control, "Selected") || Set(control, "Toggle")),
        ("BUSY", static control => Set(control, "Busy")),
        ("NEW", static control => Set(control, "New") || Set(control, "Callout")),
    ];

    [Stored] SceneObject heading;
    [Stored] Vector2 spacing = new(24, 6);

    protected override void OnStarted()
    {
        var controls = Transform.Children.Cast<RectTransform>().Where(child => child.SceneObject != heading).ToList();
        var width = (UiTransform!.Size.X + spacing.X) / States.Length;
        var top = 0f;
        for (var i = 0; i < States.Length; i++)
            Copy(heading, i * width, top).GetComponent<Label>()!.Text = States[i].Name;

        top -= ((RectTransform)heading.Transform).Size.Y + spacing.Y;
        foreach (var control in controls)
        {
            for (var i = 0; i < States.Length; i++)
            {
                var copy = Copy(control.SceneObject, i * width, top);
                if (!States[i].Apply(copy))
                    copy.SetActive(false);
            }

            top -= control.Size.Y + spacing.Y;
            control.SceneObject.SetActive(false);
        }

        heading.SetActive(false);
    }

    SceneObject Copy(SceneObject template, float left, float top)
    {
        var copy = Instantiate(template, Transform);
        var place = (RectTransform)copy.Transform;
        place.AnchorMin = place.AnchorMax = place.Pivot = new Vector2(0, 1);
        place.AnchoredPosition = new Vector2(left, top);
        return copy;
    }

    static bool Show(SceneObject control, SelectableState state)
    {
        control.AddComponent<ShownState>().State = state;
        return true;
    }

    static bool TurnOn(SceneObject control)
    {
        if (control.GetComponent<Toggle>() is not { } toggle || toggle == null)
            return false;
        toggle.IsOn = true;
        return true;
    }

    /// <summary>Answers false for a control that knows no such state.</summary>
    static bool Set(SceneObject control, string state)
    {
        var animator = control.GetComponent<Animator>();
        if (animator == null || animator.Parameters.All(parameter => parameter.Name != state))
            return false;
        animator.SetBool(state, true);
        return true;
    }
}
