using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>
/// Lets whoever plays by keys always go on: when the control that has the focus goes, is covered by a page or stays off, another one gets it. That is what has
/// taken its place, else the one from which the player came, else where the keys begin.
/// </summary>
internal sealed class FocusKeeper(EventSystem events)
{
    /// <summary>Seconds between two looks. What comes and goes is at rest by the second one.</summary>
    private const float Pause = 0.12f;

    /// <summary>Seconds for which a button may be off while it waits for an answer.</summary>
    private const float Patience = 0.6f;

    /// <summary>Seconds in which a press still means what had the focus before.</summary>
    private const double Late = 0.4;

    /// <summary>The one that had the focus last on each page, the latest at the end.</summary>
    private readonly List<Selectable> before = [];
    private Canvas? page;
    private Rect place;
    private float untilLook, secondsOff;
    private double ledAt = double.NegativeInfinity;
    private bool isLost;

    /// <summary>Whether the player can't have seen yet where the focus has gone.</summary>
    public bool IsTooNew => Clock.UnscaledTime < ledAt + Late;

    public void Step()
    {
        if (!events.ShowsFocus)
        {
            before.Clear();
            (page, isLost) = (null, false);
            return;
        }

        untilLook -= Clock.UnscaledDelta;
        if (untilLook > 0)
        {
            return;
        }

        untilLook = Pause;
        var control = events.Selected == null ? null : events.Selected!.GetComponent<Selectable>();
        if (control is null || !Navigation.IsOffered(events, control) || IsBelowPage(control))
        {
            if (isLost)
            {
                Lead(isAsked: false);
            }

            isLost = true;
            return;
        }

        isLost = false;
        Remember(control);
        secondsOff = control.IsInteractable() ? 0 : secondsOff + Pause;
        if (secondsOff > Patience && Best(Open(), isAsked: false) is { } better)
        {
            Give(better);
        }
    }

    /// <summary>Gives the focus to the next control, if there is one.</summary>
    public void Lead(bool isAsked)
    {
        before.RemoveAll(static control => control.IsDestroyed);
        var open = Open();
        var best = Best(open, isAsked);
        if (best is not null && events.Module!.Invites(best, isAsked) == InputModule.Calls)
        {
            Give(best);
            return;
        }

        var successor = page is { IsActiveAndEnabled: true }
            ? open.Where(IsInPlace).MinBy(control => Vector2.DistanceSquared(control.UiTransform!.ScreenRect.Center, place.Center))
            : null;
        if ((successor ?? before.FindLast(open.Contains) ?? best) is { } next)
        {
            Give(next);
        }
    }

    /// <summary>Goes on in something that has opened beside the control that has the focus.</summary>
    public void LeadInto(Transform opened)
    {
        if (events.ShowsFocus && Best(Open().FindAll(control => control.Transform.IsChildOf(opened)), isAsked: true) is { } first)
        {
            Give(first);
        }
    }

    private void Give(Selectable control)
    {
        events.Select(control.SceneObject);
        (ledAt, secondsOff) = (Clock.UnscaledTime, 0);
    }

    /// <summary>Only the player can choose to write.</summary>
    private List<Selectable> Open() => [.. Navigation.Reachable(events).Where(static control => control is not TextField)];

    private Selectable? Best(List<Selectable> open, bool isAsked) =>
        open.Where(control => events.Module?.Invites(control, isAsked) != null).MaxBy(control => events.Module!.Invites(control, isAsked));

    /// <summary>News and hints may pass over a control; a page covers nearly all.</summary>
    private bool IsBelowPage(Selectable control) => Navigation.IsCovered(events, control.SceneObject)
        && events.Raycast(control.UiTransform!.ScreenRect.Center) is { Object.Transform: RectTransform { ScreenRect.Size: var size } } && size.X * size.Y > Screen.Size.X * Screen.Size.Y / 2;

    private void Remember(Selectable control)
    {
        (page, place) = (Canvas.Above(control.Transform), control.UiTransform!.ScreenRect);
        if (before.Count == 0 || !ReferenceEquals(before[^1], control))
        {
            before.RemoveAll(other => other.IsDestroyed || ReferenceEquals(Canvas.Above(other.Transform), page));
            before.Add(control);
        }
    }

    /// <summary>Whether it lies where the last one did, and is about as large.</summary>
    private bool IsInPlace(Selectable control)
    {
        var area = control.UiTransform!.ScreenRect;
        var shared = Vector2.Min(area.Max, place.Max) - Vector2.Max(area.Min, place.Min);
        return ReferenceEquals(Canvas.Above(control.Transform), page) && shared.X > 0 && shared.Y > 0 && shared.X * shared.Y > place.Size.X * place.Size.Y / 4;
    }
}
