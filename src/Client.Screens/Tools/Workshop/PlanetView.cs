namespace Vantro.Client.Tools;

/// <summary>Shows a planet by the material that its surface is painted with.</summary>
public sealed class PlanetView : Behaviour
{
    [Stored] private Material surface;
    [Stored] private int resolution = 256;

    protected override void OnCreated() => Planet.Create(surface.Name, surface, resolution).Transform.SetParent(Transform, false);
}
