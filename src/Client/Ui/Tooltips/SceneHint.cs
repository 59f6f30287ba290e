using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Says what a round place of a scene is that can't be chosen. The mouse reads it by resting there.</summary>
public sealed class SceneHint : Hint
{
    static readonly List<SceneHint> Shown = [];

    [Stored] float _radius = 1;

    /// <param name="point">In pixels of the screen.</param>
    public static SceneHint? Under(Vector2 point)
    {
        if (Shown.Count == 0 || Camera.Main == null)
            return null;

        var place = MathUtils.GetMouseWorldPos(Camera.Main, new Vector3(point, 0));
        return Shown.Find(hint => Vector3.DistanceSquared(place, hint.Transform.Position with { Y = place.Y }) <= hint._radius * hint._radius);
    }

    protected override void OnEnabled() => Shown.Add(this);

    protected override void OnDisabled() => Shown.Remove(this);
}
