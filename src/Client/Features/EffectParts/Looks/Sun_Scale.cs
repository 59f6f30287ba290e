namespace Vantro.Client.Effects;

/// <summary>A larger sun gets larger flames, also those that drift free of it.</summary>
public class Sun_Scale : Behaviour
{
    protected override void OnStarted()
    {
        foreach (var name in new[] { "Glow", "Flares", "Flares_big" })
        {
            var flames = SceneObject.Find(name)?.GetComponent<ParticleSystem>();
            if (flames != null && flames.SimulatesInWorld)
                flames.StartSizeMultiplier *= Transform.WorldScale.X;
        }
    }
}
