using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>
/// Lets whoever plays by keys always go on: when the control that has the focus goes, is covered by a page or stays off, another one gets it. That is what has
/// taken its place, else the one from which the player came, else where the keys begin. In a list it stays with what its row is about, wherever that stands now.
/// </summary>
internal sealed class FocusKeeper(EventSystem events)
{
    /// <summary>Seconds between two looks. What comes and goes is at rest by the second one.</summary>
    private const float Pause = 0.12f;

    /// <summary>Seconds for which a button may be off while it waits for an answer.</summary>
    private const float Patience = 0.6f;

    /// <summary>Seconds in which a press still means what had the focus before.</summary>
    private const double Late = 0.4;

    /// <summary>Where the focus was last on each page, the latest at the end. The page of a list may have other controls when the player comes back to it.</summary>
    private readonly List<Mark> before = [];

    /// <summary>What has the focus though the player hasn't chosen it, nor been there before.</summary>
    private Selectable? guess;
    private SceneObject? seen;
    private float untilLook, secondsOff;
    private double ledAt = double.NegativeInfinity;
    private bool isLost;

    /// <summary>Whether the player can't have seen yet where the focus has gone.</summary>
    public bool IsTooNew => Clock.UnscaledTime < ledAt + Late;

    public void Step()
    {
        // Whoever moves and presses at once is remembered there, too.
        var hasMoved = events.Selected != null && !ReferenceEquals(events.Selected, seen);
        seen = events.Selected;
        if (!events.ShowsFocus)
        {
            // By keys the player goes on where the mouse has pressed.
            if (hasMoved && events.Selected!.GetComponent<Selectable>() is { } pressed)
            {
                Remember(pressed);
            }

            isLost = false;
            return;
        }

        untilLook -= Clock.UnscaledDelta;
        if (untilLook > 0 && !hasMoved)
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
        if (!hasMoved && before.LastOrDefault() is { } last && ReferenceEquals(last.Control, control) && last.IsAboutOther && last.Follower(Open()) is { } follower)
        {
            Give(follower);
            return;
        }

        Remember(control);
        secondsOff = control.IsInteractable() ? 0 : secondsOff + Pause;
        if (secondsOff > Patience)
        {
            Guess(Best(Open(), isAsked: false));
        }
    }

    /// <summary>Gives the focus to the next control, if there is one.</summary>
    public void Lead(bool isAsked)
    {
        before.RemoveAll(static last => last.Page is { IsDestroyed: true });
        var open = Open();
        if (IsCalled(open) || !LeadBack(open, before))
        {
            Guess(Best(open, isAsked));
        }
    }

    /// <summary>Goes on where the player was before in something that has opened again. False where they haven't been.</summary>
    public bool LeadBackInto(Transform opened)
    {
        var open = OpenIn(opened);
        return !IsCalled(open) && LeadBack(open, before.Where(static last => !last.IsGuess));
    }

    /// <summary>Goes on in something that has opened beside the control that has the focus.</summary>
    public void LeadInto(Transform opened) => Guess(Best(OpenIn(opened), isAsked: true));

    private bool IsCalled(List<Selectable> open) => open.Exists(control => events.Module?.Invites(control, isAsked: true) == InputModule.Calls);

    private bool LeadBack(List<Selectable> open, IEnumerable<Mark> marks)
    {
        var found = marks.Reverse().Select(last => last.Successor(open)).FirstOrDefault(static successor => successor is not null);
        if (found is not null)
        {
            Give(found);
        }

        return found is not null;
    }

    private void Guess(Selectable? control)
    {
        if (control is not null)
        {
            Give(control);
            guess = control;
        }
    }

    private void Give(Selectable control)
    {
        events.Select(control.SceneObject);
        (ledAt, secondsOff) = (Clock.UnscaledTime, 0);
    }

    /// <summary>Only the player can choose to write.</summary>
    private List<Selectable> Open() => [.. Navigation.Reachable(events).Where(static control => control is not TextField)];

    /// <summary>What begins by writing keeps the focus.</summary>
    private List<Selectable> OpenIn(Transform opened) =>
        events.ShowsFocus && !(events.Selected != null && events.Selected!.Transform.IsChildOf(opened) && events.Selected.GetComponent<TextField>() is not null)
            ? Open().FindAll(control => control.Transform.IsChildOf(opened))
            : [];

    private Selectable? Best(List<Selectable> open, bool isAsked) =>
        open.Where(control => events.Module?.Invites(control, isAsked) != null).MaxBy(control => events.Module!.Invites(control, isAsked));

    /// <summary>News and hints may pass over a control; a page covers nearly all.</summary>
    private bool IsBelowPage(Selectable control) => Navigation.IsCovered(events, control.SceneObject)
        && events.Raycast(control.UiTransform!.ScreenRect.Center) is { Object.Transform: RectTransform { ScreenRect.Size: var size } } && size.X * size.Y > Screen.Size.X * Screen.Size.Y / 2;

    private void Remember(Selectable control)
    {
        var page = Canvas.Above(control.Transform);
        guess = ReferenceEquals(control, guess) ? guess : null;
        before.RemoveAll(last => last.Page is { IsDestroyed: true } || ReferenceEquals(last.Page, page));
        before.Add(new Mark(events, page, control, control.UiTransform!.ScreenRect, guess is not null));
    }

    private sealed record Mark(EventSystem Events, Canvas? Page, Selectable Control, Rect Place, bool IsGuess)
    {
        private readonly object? about = AboutOf(Events, Control);
        private readonly Vector2 row = RowOf(Events, Control)?.Center ?? Place.Center;

        /// <summary>The list has filled the control's row anew, with something else.</summary>
        public bool IsAboutOther => about is not null && !Equals(about, AboutOf(Events, Control));

        /// <summary>What follows the row, else what lies there now and is about as large, or else the same control elsewhere.</summary>
        public Selectable? Successor(List<Selectable> open) => Follower(open) ?? InPlace(open, Vector2.Zero) ?? open.Find(control => ReferenceEquals(control, Control));

        /// <summary>The control in the same place of the row that is about the same thing now, or another one there.</summary>
        public Selectable? Follower(List<Selectable> open)
        {
            var same = about is null ? [] : open.FindAll(control => Equals(about, AboutOf(Events, control)) && ReferenceEquals(Canvas.Above(control.Transform), Page));
            return same.Count == 0 ? null : InPlace(same, RowOf(Events, same[0])!.Value.Center - row) ?? same[0];
        }

        private Selectable? InPlace(List<Selectable> open, Vector2 moved) =>
            open.Where(control => IsInPlace(control, moved)).MinBy(control => Vector2.DistanceSquared(control.UiTransform!.ScreenRect.Center, Place.Center + moved));

        private bool IsInPlace(Selectable control, Vector2 moved)
        {
            var area = control.UiTransform!.ScreenRect;
            var shared = Vector2.Min(area.Max, Place.Max + moved) - Vector2.Max(area.Min, Place.Min + moved);
            return ReferenceEquals(Canvas.Above(control.Transform), Page) && shared.X > 0 && shared.Y > 0 && shared.X * shared.Y > Place.Size.X * Place.Size.Y / 4;
        }

        private static object? AboutOf(EventSystem events, Selectable control) => events.Module?.RowOf(control)?.About;

        private static Rect? RowOf(EventSystem events, Selectable control) => (events.Module?.RowOf(control)?.Row as RectTransform)?.ScreenRect;
    }
}
