namespace Vantro.Orvex.Navigation;

/// <summary>Keeps particles as large as something else is.</summary>
public class SimpleParticleScaler : Behaviour
{
    [Stored] public Transform Target;

    /// <summary>The target's size at which the particles have their own.</summary>
    [Stored] public float StartScale = 1;

    ParticleSystem? _particleSystem;
    float _startSize;

    protected override void OnStarted()
    {
        _particleSystem = GetComponent<ParticleSystem>();
        if (_particleSystem != null)
            _startSize = _particleSystem.StartSizeMultiplier;
    }

    protected override void OnUpdate()
    {
        if (_particleSystem != null)
            _particleSystem.StartSizeMultiplier = _startSize * Target.LocalScale.X / StartScale;
    }
}
