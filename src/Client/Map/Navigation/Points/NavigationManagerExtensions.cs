using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

public static class NavigationManagerExtensions
{
    const float _defaultRadius = 15;
    const float _defaultMargin = 15;

    /// <summary>The first entry of the kind counts; without one it is false, and the answer a middling size.</summary>
    public static bool TryGetCentreAndRadius(this NavigationManager.InteractionSphere[] entries, InteractableType type,
        out float radius, out Vector3 centre, out float margin)
    {
        var entry = entries == null ? null : Array.Find(entries, sphere => sphere.Type == type);
        (radius, centre, margin) = entry == null ? (_defaultRadius, Vector3.Zero, _defaultMargin) : (entry.Radius, entry.Centre, entry.Margin);
        return entry != null;
    }
}
