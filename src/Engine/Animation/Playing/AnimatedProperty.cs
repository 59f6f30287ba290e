/*
 * Resolves a property name on an object to a getter and a setter that speak Vector4, whatever the
 * real type is. Find tries the built-in names first; a case whose component is missing falls
 * through to the next that fits, and at last to FindMember, which reads names such as
 * "Gauge.level" as component type and member. The closures keep the component found, so the search
 * isn't repeated for each value.
 */
using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>A property of one object that an animator reads and writes.</summary>
internal sealed class AnimatedProperty(SceneObject target, Func<Vector4> get, Action<Vector4> set)
{
    public SceneObject Target => target;

    public Vector4 Value
    {
        // A destroyed object reads as zeros and ignores writes, so the closures don't run on it.
        get => target.IsDestroyed ? default : get();
        set
        {
            if (!target.IsDestroyed)
            {
                set(value);
            }
        }
    }

    /// <summary>Null when the object has nothing of that name.</summary>
    public static AnimatedProperty? Find(SceneObject o, string property)
    {
        var t = o.Transform;
        var rect = t as RectTransform;
        switch (property)
        {
            case "active":
                // On and off are 1 and 0; a blend between them switches at one half.
                return new(o, () => new(o.ActiveSelf ? 1 : 0), v => o.SetActive(v.X >= 0.5f));
            case "position":
                return rect is null
                    ? new(o, () => new(t.LocalPosition, 0), v => t.LocalPosition = Xyz(v))
                    : new(o, () => new(rect.AnchoredPosition, 0, 0), v => rect.AnchoredPosition = new(v.X, v.Y));
            case "offset":
                var shift = Shift.Of(t);
                return new(o, () => new(shift.Value, 0), v => shift.Value = Xyz(v));
            // Only a RectTransform has a size; for other transforms the property counts as
            // missing.
            case "size":
                return rect is null ? null : new(o, () => new(rect.SizeDelta, 0, 0), v => rect.SizeDelta = new(v.X, v.Y));
            case "scale":
                return new(o, () => new(t.LocalScale, 0), v => t.LocalScale = Xyz(v));
            case "rotation":
                return new(o, () => new(Turns.ToDegrees(t.LocalRotation), 0), v => t.LocalRotation = Turns.FromDegrees(Xyz(v)));
            case "turn":
                // Writes the whole rotation with X and Y at zero, so a tilt set through "rotation"
                // is lost.
                return new(o, () => new(Turns.ToDegrees(t.LocalRotation).Z), v => t.LocalRotation = Turns.FromDegrees(new(0, 0, v.X)));
            case "opacity" when o.GetComponent<IFades>() is { } group:
                return new(o, () => new(group.Opacity), v => group.Opacity = v.X);
            // Reached by "opacity" only when the object has no IFades. It then changes the alpha
            // and keeps the rest of the colour as it is at that moment.
            case "opacity" or "color" when o.GetComponent<IColored>() is { } colored:
                return property == "color"
                    ? new(o, () => colored.Color, v => colored.Color = v)
                    : new(o, () => new(colored.Color.A), v => colored.Color = colored.Color.WithAlpha(v.X));
            case "touchable" when o.GetComponent<IFades>() is { } group:
                return new(o, () => new(group.Touchable ? 1 : 0), v => group.Touchable = v.X >= 0.5f);
            case "leaves" when o.GetComponent<IFades>() is { } group:
                return new(o, () => new(group.Leaves ? 1 : 0), v => group.Leaves = v.X >= 0.5f);
            case "fill" when o.GetComponent<IFills>() is { } filled:
                return new(o, () => new(filled.Fill), v => filled.Fill = v.X);
            default:
                return FindMember(o, property);
        }
    }

    /// <summary>Access to what only one kind of component has is compiled.</summary>
    public static void CompileAhead(SceneObject o, string property) => FindMember(o, property);

    private static AnimatedProperty? FindMember(SceneObject o, string property)
    {
        var dot = property.IndexOf('.');
        // Covers both no dot (-1) and a dot in front (0), which leaves no type name.
        if (dot <= 0)
        {
            return null;
        }

        foreach (var component in o.Components)
        {
            for (var type = component.GetType(); type != typeof(object) && type is not null; type = type.BaseType)
            {
                // The name may be that of a base class, while the member is sought from the
                // component's actual type. The first component with both wins.
                if (type.Name == property[..dot] && AnimatedMember.Find(component.GetType(), property[(dot + 1)..]) is { } member)
                {
                    return new(o, () => member.Get(component), v => member.Set(component, v));
                }
            }
        }

        return null;
    }

    private static Vector3 Xyz(Vector4 v) => new(v.X, v.Y, v.Z);
}
