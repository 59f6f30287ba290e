using System;
using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>An element in front of the map that labels keep clear of, while it can be seen.</summary>
public class LabelObstacle : Behaviour
{
    const float Seen = 0.05f;

    /// <summary>An edge takes no more of the window than that, however narrow it is.</summary>
    const float Most = 0.2f;

    /// <summary>Units between news and what stands over them.</summary>
    public const float NewsGap = 10;

    public static readonly List<LabelObstacle> Shown = new();

    /// <summary>News slide in below it, too: players need to see it all the time.</summary>
    [Stored] public bool StopsNews;

    /// <summary>News wait until it has gone: they would lie over what the player is told there.</summary>
    [Stored] public bool HoldsNews;

    /// <summary>Stands all the time at this edge of its canvas: cameras frame beside it what they show.</summary>
    [Stored] public SafeAreaType Edge;

    CanvasGroup? _fade;

    public bool IsSeen => _fade == null || _fade.Alpha > Seen;

    /// <summary>Words that only pass by don't.</summary>
    public bool TakesClicks => _fade == null || _fade.BlocksRaycasts;

    /// <summary>What the edges leave of a part of the screen, both in shares of it.</summary>
    public static Rect FreeOf(Rect frame)
    {
        var (min, max) = (frame.Min, frame.Max);
        var left = Fonts.ReadsFromRight ? SafeAreaType.Right : SafeAreaType.Left;
        foreach (var obstacle in Shown)
        {
            if (obstacle.Edge == SafeAreaType.None || !obstacle.IsSeen)
                continue;
            var place = obstacle.UiTransform!.ScreenRect;
            var (low, high) = (place.Min / Screen.Size, place.Max / Screen.Size);
            if (obstacle.Edge == left)
                min.X = Math.Max(min.X, Math.Min(high.X, Most));
            else if (obstacle.Edge is SafeAreaType.Left or SafeAreaType.Right)
                max.X = Math.Min(max.X, Math.Max(low.X, 1 - Most));
            else if (obstacle.Edge == SafeAreaType.Bottom)
                min.Y = Math.Max(min.Y, Math.Min(high.Y, Most));
            else
                max.Y = Math.Min(max.Y, Math.Max(low.Y, 1 - Most));
        }

        return new Rect(min, max - min);
    }

    /// <summary>Looks for something that news would cover or touch at this height. Heights count upwards from the upper edge of what holds them.</summary>
    /// <returns>Its lower edge; null where the news can stand.</returns>
    public static float? FindUnderNews(RectTransform news, float height)
    {
        var (own, room) = (news.ScreenRect, (RectTransform)news.Parent!);
        var (top, unit) = (room.ScreenRect.Max.Y, room.Rect.Width / room.ScreenRect.Width);
        foreach (var obstacle in Shown)
        {
            if (!obstacle.StopsNews || !obstacle.IsSeen)
                continue;
            var taken = obstacle.UiTransform!.ScreenRect;
            if (taken.Min.X >= own.Max.X || taken.Max.X <= own.Min.X)
                continue;
            var lowerEdge = (taken.Min.Y - top) * unit;
            // Hints may stand far below.
            if (lowerEdge - NewsGap < height && (taken.Max.Y - top) * unit >= height - news.Rect.Height)
                return lowerEdge;
        }

        return null;
    }

    public static bool AreNewsHeld()
    {
        foreach (var obstacle in Shown)
        {
            if (obstacle.HoldsNews && obstacle.IsSeen)
                return true;
        }

        return false;
    }

    protected override void OnCreated() => _fade = GetComponentInParent<CanvasGroup>(includeInactive: true);

    protected override void OnEnabled() => Shown.Add(this);

    protected override void OnDisabled() => Shown.Remove(this);
}
