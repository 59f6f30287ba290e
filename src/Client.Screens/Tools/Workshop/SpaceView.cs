using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>A turning planet under a quiet sky, lit from one side, for everything that must look well in front of the game.</summary>
public sealed class SpaceView : Behaviour
{
    private const float RadiansPerSecond = 0.012f;
    private static readonly Quaternion Lean = Quaternion.CreateFromYawPitchRoll(0, 0.2f, 0.35f);

    [Stored] private int seed = 7;
    [Stored] private float planetSize = 10;
    [Stored] private Color air = new(0.30f, 0.56f, 0.95f);
    [Stored] private Color ambient = new(0.10f, 0.13f, 0.20f);
    private Transform planet = null!;

    protected override void OnCreated()
    {
        Surroundings.AmbientLight = ambient;

        // Without a window nobody sees the rest.
        if (GraphicsDevice.Current is null)
        {
            Enabled = false;
            return;
        }

        StarField.Create(seed).Transform.SetParent(Transform, false);

        var surface = new Material(Shader.Find("planet-map")!);
        surface.Values.SetFloat("_Seed", seed + 4);
        surface.Values.SetColor("_Air", air);
        planet = Planet.Create("planet", surface).Transform;
        planet.SetParent(Transform, false);
        planet.LocalScale = new Vector3(planetSize);
        // Ships catch its light on their dark sides.
        Shader.Globals.SetVector("_World", new Vector4(planet.Position, planetSize));
        Shader.Globals.SetColor("_WorldLight", air);
    }

    protected override void OnUpdate() =>
        planet.LocalRotation = Lean * Quaternion.CreateFromAxisAngle(Vector3.UnitY, (float)Clock.Time * RadiansPerSecond);
}
