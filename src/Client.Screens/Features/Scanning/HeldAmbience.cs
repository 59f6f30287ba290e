using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

/// <summary>Gives the place before this one its own light back, each time that this one goes to sleep.</summary>
public class HeldAmbience : Behaviour
{
    /// <summary>The newest last. The one before may go only after the next has come.</summary>
    static readonly List<HeldAmbience> s_awake = [];

    Color _before;
    Color? _own;

    protected override void OnEnabled()
    {
        _before = Surroundings.AmbientLight;
        Surroundings.AmbientLight = _own ?? _before;
        s_awake.Add(this);
    }

    protected override void OnDisabled()
    {
        var next = s_awake.IndexOf(this) + 1;
        if (next < s_awake.Count)
            s_awake[next]._before = _before;
        // The next place may have lit itself already.
        else if (_own == null || Surroundings.AmbientLight == _own)
            Surroundings.AmbientLight = _before;
        s_awake.Remove(this);
    }

    /// <summary>By now the place has its light.</summary>
    protected override void OnUpdate() => _own ??= Surroundings.AmbientLight;
}
