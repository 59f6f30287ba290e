using System.Collections.Generic;

namespace Vantro.Orvex.Starbase;

/// <summary>Where the names of modules would lie over each other, only the nearest one can be read.</summary>
public class NearestNames : Behaviour
{
    [Stored] ViewportFollower _follower;

    readonly List<(StationFloatyDetailsWidget Sign, Rect Area, float Distance)> _names = [];

    protected override void OnLateUpdate()
    {
        if (_follower.TrackedObjects is not { } modules || _follower.ChildTransforms is not { } signs)
            return;

        _names.Clear();
        for (var i = 0; i < signs.Count; i++)
        {
            if (modules[i] != null && signs[i] != null && signs[i].GetComponent<StationFloatyDetailsWidget>() is { } sign)
                _names.Add((sign, sign.NameArea, _follower.WorldToScreenPoint(modules[i].Position).Z));
        }

        foreach (var name in _names)
        {
            var isCovered = false;
            foreach (var other in _names)
                isCovered |= other.Distance < name.Distance && other.Area.Overlaps(name.Area);
            name.Sign.IsNameShown = !isCovered;
        }
    }
}
