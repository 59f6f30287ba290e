using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Fans its children out on an ellipse, from the bottom to both sides. Those without a layout element stay where they are.</summary>
public class RadialLayoutGroup : LayoutGroup
{
    const float Bottom = 270;

    [Stored] public float EllipseMajorRadius = 200;
    [Stored] public float EllipseMinorRadius = 100;

    /// <summary>Degrees from one child to the next.</summary>
    [Stored] public float SpaceingAngle = 30;

    public override void MeasureWidth()
    {
        base.MeasureWidth();
        Members.RemoveAll(static child => child.SceneObject.GetComponent<ILayoutElement>() is null);
    }

    public override void SetWidths()
    {
    }

    public override void SetHeights()
    {
        for (var i = 0; i < Members.Count; i++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Bottom + SpaceingAngle * StepOf(i)));
            Members[i].LocalPosition = new Vector3(EllipseMajorRadius * cos, EllipseMinorRadius * sin, 0);
        }
    }

    /// <summary>0, 1, -1, 2, -2 for an odd count; halves between them for an even one.</summary>
    float StepOf(int index) => index % 2 == Members.Count % 2 ? (index + 1) / 2f : -index / 2f;
}
