namespace Vantro.Orvex.Combat;

/// <summary>Gives the place before this one its own light back, each time that this one goes to sleep.</summary>
public class HeldAmbience : Behaviour
{
    Color _before;
    Color? _own;

    protected override void OnEnabled()
    {
        _before = Surroundings.AmbientLight;
        Surroundings.AmbientLight = _own ?? _before;
    }

    protected override void OnDisabled()
    {
        // The next place may have lit itself already.
        if (_own == null || Surroundings.AmbientLight == _own)
            Surroundings.AmbientLight = _before;
    }

    /// <summary>By now the place has its light.</summary>
    protected override void OnUpdate() => _own ??= Surroundings.AmbientLight;
}
