namespace Vantro.Orvex.Combat;

/// <summary>Gives the place before this one its own light back.</summary>
public class HeldAmbience : Behaviour
{
    Color _before;

    protected override void OnCreated() => _before = Surroundings.AmbientLight;

    protected override void OnDestroyed() => Surroundings.AmbientLight = _before;
}
