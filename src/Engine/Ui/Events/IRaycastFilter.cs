using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>A component that may keep pointers from its object and from all below it.</summary>
public interface IRaycastFilter
{
    bool IsRaycastValid(Vector2 screenPoint);
}
