using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.UI;

public static class RaycastExtensions
{
    const float SamePlace = 1e-10f;

    static readonly List<UiHit> _results = new();
    static int _frameTime = -1;
    static Vector2 _touchPosition;

    /// <summary>Once for all who ask about the same place in a frame. The list is good until somebody asks about another one.</summary>
    public static List<UiHit> CachedRaycast(this EventSystem eventSystem, Vector2 touchPosition)
    {
        if (_frameTime == Clock.Frame && Vector2.DistanceSquared(touchPosition, _touchPosition) < SamePlace)
            return _results;

        eventSystem.RaycastAll(touchPosition, _results);
        _frameTime = Clock.Frame;
        _touchPosition = touchPosition;
        return _results;
    }
}
