using System;
using System.Numerics;

namespace Vantro.Orvex.HUD;

/// <summary>Stands in the middle, and in a narrow window as much further on as another part of the HUD needs, and smaller where that isn't enough.</summary>
public sealed class MakesRoom : Behaviour
{
    const float Gap = 8;
    const float Smallest = 0.7f;

    [Stored] HUDElements _for;

    /// <summary>Units until it would lie on what follows.</summary>
    [Stored] float _most;

    protected override void OnLateUpdate()
    {
        var (own, parent) = (UiTransform!, (RectTransform)Transform.Parent!);
        var room = parent.ScreenRect;
        var unit = room.Width / parent.Rect.Width;
        var overlap = 0f;
        if (Hub.HudManager.FindBody(_for)?.ScreenRect is { } other)
        {
            var end = Fonts.ReadsFromRight ? room.Center.X - other.Min.X : other.Max.X - room.Center.X;
            overlap = end / unit + Gap + own.Rect.Width / 2;
        }

        var missing = Math.Clamp(overlap - _most, 0, own.Rect.Width * (1 - Smallest));
        own.AnchoredPosition = own.AnchoredPosition with { X = Math.Clamp(overlap, 0, _most) + missing / 2 };
        own.LocalScale = new Vector3(1 - missing / Math.Max(1, own.Rect.Width));
    }
}
