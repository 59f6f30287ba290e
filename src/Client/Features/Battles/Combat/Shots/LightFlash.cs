namespace Vantro.Orvex.Combat;

/// <summary>Lets the light of its object flare up each time it appears, so that hulls nearby are lit.</summary>
public class LightFlash : Behaviour
{
    [Stored] Light _light;
    [Stored] float _seconds = 1;

    /// <summary>The brightness over the share of the time.</summary>
    [Stored] Curve _brightness = Curve.Through((0, 0), (0.06f, 1), (0.3f, 0.35f), (1, 0));

    float _time;
    float _full;

    protected override void OnCreated() => _full = _light.Intensity;

    protected override void OnEnabled()
    {
        _time = 0;
        Shine();
    }

    protected override void OnUpdate()
    {
        if (_time >= _seconds)
            return;

        _time += Clock.Delta;
        Shine();
    }

    /// <summary>A dark light takes no place among the few that are drawn.</summary>
    void Shine()
    {
        _light.Intensity = _full * _brightness.At(_time / _seconds);
        _light.Enabled = _time < _seconds;
    }
}
