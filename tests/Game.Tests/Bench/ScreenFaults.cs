using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Starbase;

namespace Orvex.Game.Tests.Bench;

/// <summary>What a careful eye finds wrong on the screen: words that are cut, and things that lie on each other.</summary>
internal static class ScreenFaults
{
    /// <summary>Pixels that nobody misses.</summary>
    private const float Tolerance = 2;

    private const float FullScreen = 0.9f;

    /// <summary>The smallest letters that are read with ease, in units: 9.3 pixels in a window of 1280 x 720.</summary>
    private const float Readable = 14;

    /// <summary>What hangs on a module of the station goes out of the picture with it.</summary>
    private static bool Floats(Component element) =>
        element.GetComponentInParent<StationFloatyDetailsWidget>(true) != null || element.GetComponentInParent<ModuleIconWidget>(true) != null;

    public static bool IsTiny(Label label) => label.Layout.Text.Trim().Length > 0 && label.Layout.FontSize < Readable;

    public static List<string> Find()
    {
        var faults = new List<string>();
        var display = Grown(new Rect(Vector2.Zero, Screen.Size), Tolerance);
        var words = Scenes.FindAll<Label>().Where(label => label.Layout.Text.Trim().Length > 0 && label.Color.A > 0 && IsSeen(label)).ToList();
        foreach (var label in words)
        {
            var place = Grown(label.UiTransform!.ScreenRect, Tolerance + label.Canvas!.ScaleFactor * label.Size * 0.2f);
            if (label.Layout.Truncated || !place.Contains(Ink(label)))
            {
                faults.Add($"{Name(label)} is too long for its place");
            }

            if (IsTiny(label))
            {
                faults.Add($"{Name(label)} is too small to be read");
            }

            if (!display.Contains(Ink(label)) && !Floats(label))
            {
                faults.Add($"{Name(label)} leaves the screen");
            }
        }

        var controls = Scenes.FindAll<Selectable>().Where(control => IsSeen(control) && !IsWithheld(control) && !Covers(control)).ToList();
        faults.AddRange(controls.Where(control => !Floats(control) && !display.Contains(control.UiTransform!.ScreenRect)).Select(control => $"{Name(control)} leaves the screen"));
        faults.AddRange(Overlaps(words.FindAll(static label => !IsWithheld(label)), Ink));
        faults.AddRange(Overlaps(controls, static control => control.UiTransform!.ScreenRect));
        return faults;
    }

    private static IEnumerable<string> Overlaps<T>(List<T> all, Func<T, Rect> areaOf)
        where T : Component =>
        from i in Enumerable.Range(0, all.Count)
        from other in all.Skip(i + 1)
        let one = all[i]
        where Canvas.Above(one.Transform) == Canvas.Above(other.Transform) && !IsWithin(one, other) && !IsWithin(other, one)
        where Grown(areaOf(one), -Tolerance).Overlaps(Grown(areaOf(other), -Tolerance))
        select $"{Name(one)} and {Name(other)} lie on each other";

    /// <summary>Where the words themselves stand.</summary>
    private static Rect Ink(Label label)
    {
        var ink = label.Layout.Area;
        return Rect.Around(new Rect(ink.Left, ink.Bottom, ink.Width, ink.Height), label.LayoutToScreen);
    }

    /// <summary>What scrolls may be cut at the edge, and the names of places in space leave the screen with them.</summary>
    private static bool IsSeen(Component c)
    {
        for (var at = c.Transform; at is not null; at = at.Parent)
        {
            if (at.SceneObject.GetComponent<RectMask>() != null || at.SceneObject.GetComponent<WorldToScreenUI>() != null
                || at.SceneObject.GetComponent<CanvasGroup>() is { Enabled: true, Alpha: 0 })
            {
                return false;
            }
        }

        return Canvas.Above(c.Transform) != null;
    }

    /// <summary>What an empty list advises lies where its rows will be.</summary>
    private static bool IsWithheld(Component c)
    {
        for (var at = c.Transform; at is not null; at = at.Parent)
        {
            if (at.SceneObject.GetComponent<CanvasGroup>() is { IsWithheld: true })
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The dim behind a dialog takes clicks too.</summary>
    private static bool Covers(Component c) => c.UiTransform!.ScreenRect.Size is var size && size.X >= Screen.Width * FullScreen && size.Y >= Screen.Height * FullScreen;

    private static bool IsWithin(Component inner, Component outer)
    {
        var at = inner.Transform;
        while (at is not null && at != outer.Transform)
        {
            at = at.Parent;
        }

        return at is not null;
    }

    private static Rect Grown(Rect area, float by) => new(area.Min - new Vector2(by), Vector2.Max(area.Size + new Vector2(by * 2), Vector2.Zero));

    private static string Name(Component c) =>
        $"{c.Transform.Parent?.Parent?.Name}/{c.Transform.Parent?.Name}/{c.Name}" + (c is Label label ? $" \"{label.Layout.Text}\"" : "");
}
