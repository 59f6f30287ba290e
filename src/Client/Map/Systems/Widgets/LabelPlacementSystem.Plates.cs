using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Client.Core.Systems;

/// <summary>Signs so large that they would hide planets, or the names of ships. Each stands on the side of its thing where it hides least.</summary>
public partial class LabelPlacementSystem
{
    /// <summary>How much less a sign must hide elsewhere before it moves over, as a share of its size.</summary>
    const float Reluctance = 0.05f;

    /// <summary>More than any sign can hide of what can be seen behind it.</summary>
    const float Impossible = 1e9f;

    /// <summary>Who reads whom the armada is for wants to see it, too.</summary>
    const float TargetWeight = 20;

    /// <summary>Rather some names than the sun, at which one looks first.</summary>
    const float SunWeight = 4;

    /// <summary>In units of the canvas: it looks about as large from near as from far.</summary>
    const float SunSize = 96;

    const int Sides = 16;

    /// <summary>As one sees them, those above first. Of equals the first is taken.</summary>
    static readonly Vector2[] _sides = [.. Enumerable.Range(0, Sides).Select(static i => (i + 1) / 2 * (i % 2 == 0 ? -1 : 1) * MathF.Tau / Sides)
        .Select(static turn => new Vector2(MathF.Sin(turn), MathF.Cos(turn)))];

    readonly List<Sight> _sights = new();

    /// <summary>What the plate under a finger stands for; null where there is none.</summary>
    public static POI? PlateAt(Vector2 screenPoint)
    {
        if (_running == null)
            return null;

        foreach (ref readonly var candidate in CollectionsMarshal.AsSpan(_running._candidates))
            if (candidate is { IsLabelled: true, Kind.IsPlate: true } && candidate.Entity != null && candidate.Entity is not ILabelledAround { IsLeaving: true }
                && _running.TryFindArea(candidate, out var area) && area.Contains(screenPoint))
                return candidate.Entity.Poi;
        return null;
    }

    void ChooseSides(Rect screen)
    {
        _sights.Clear();
        foreach (ref readonly var candidate in CollectionsMarshal.AsSpan(_candidates))
        {
            if (candidate.Entity is not ILabelledAround { IsLeaving: false } large)
                continue;

            if (_sights.Count == 0)
                FindSights(screen);
            var (best, least) = (large.SignSide, Hidden(candidate, large, large.SignSide, screen) - Reluctance);
            foreach (var side in _sides)
                if (side != large.SignSide && Hidden(candidate, large, side, screen) is var hidden && hidden < least)
                    (best, least) = (side, hidden);
            // The next sign keeps clear of where this one goes: two that made way for each other would never come to rest.
            if (best != large.SignSide)
                _sights.Clear();
            large.MoveSign(best, !candidate.IsLabelled);
        }
    }

    /// <summary>What the sign would hide on that side, in its own size: parts of pictures, and whole names, as these give way to it.</summary>
    float Hidden(in Candidate sign, ILabelledAround large, Vector2 side, Rect screen)
    {
        if (!TryFindSign(sign, large, side, out var area) || !screen.Contains(area))
            return Impossible;

        foreach (var obstacle in LabelObstacle.Shown)
            if (obstacle.IsSeen && obstacle.UiTransform!.ScreenRect.Overlaps(area))
                return Impossible;

        var hidden = 0f;
        foreach (ref readonly var sight in CollectionsMarshal.AsSpan(_sights))
            if (sight.Area.Overlaps(area) && sight.Record != sign.Record)
                hidden += SizeOf(sight.IsName ? sight.Area : sight.Area.Intersect(area)) * (sight.Record == null ? SunWeight : large.IsAimedAt(sight.Record) ? TargetWeight : 1);
        return hidden / SizeOf(area);
    }

    bool TryFindSign(in Candidate sign, ILabelledAround large, Vector2 side, out Rect area)
    {
        var (offset, size) = sign.Kind.Room;
        return TryFindArea(sign, large.EdgeAt(side), LabelSide.Beside(side, offset.Y - size.Y / 2, size), out area);
    }

    void FindSights(Rect screen)
    {
        var (camera, canvas) = (_navCamera.Value, _navUiCanvas.Value);
        if (camera == null || canvas == null)
            return;

        var sun = camera.WorldToScreen(MapView.Data.Place(Vector3.Zero));
        Add(Around(sun, SunSize / 2 * canvas.UiTransform!.ToScreen.M22), false, null);
        foreach (ref readonly var candidate in CollectionsMarshal.AsSpan(_candidates))
        {
            // What flies by is gone soon.
            if (candidate.Entity == null || candidate.Record is FleetDeployedData { CurrentState: DeployedFleetState.Moving or DeployedFleetState.Warping })
                continue;
            if (!KeepsQuiet(candidate) && TryFindArea(candidate, out var name))
                Add(name, true, candidate.Record);
            if (candidate.Entity is ILabelledAround large)
                AddPicture(candidate.Entity.Transform.Position, large.EdgeAt(Vector2.UnitX), candidate.Record);
            else if (candidate.Entity.Poi is var poi && poi != null && poi.PictureRadius > 0)
                AddPicture(poi.Middle, poi.Middle + new Vector3(poi.PictureRadius, 0, 0), candidate.Record);
        }

        void AddPicture(Vector3 middle, Vector3 edge, IVisibleLocationData record)
        {
            var seen = camera.WorldToScreen(middle);
            Add(Around(seen, MathF.Abs(camera.WorldToScreen(edge).X - seen.X)), false, record);
        }

        void Add(Rect area, bool isName, IVisibleLocationData? record)
        {
            if (area.Overlaps(screen))
                _sights.Add(new Sight(area, isName, record));
        }

        static Rect Around(Vector3 middle, float reach) => new(new Vector2(middle.X - reach, middle.Y - reach), new Vector2(reach * 2));
    }

    static float SizeOf(Rect area) => area.Width * area.Height;

    /// <summary>Something that one wants to see, or to read.</summary>
    /// <param name="Record">Null for the sun.</param>
    readonly record struct Sight(Rect Area, bool IsName, IVisibleLocationData? Record);
}
