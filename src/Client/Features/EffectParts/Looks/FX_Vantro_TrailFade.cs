/*
 * Sets a trail's alpha each frame from the time since it began.
 */
using System;

namespace Vantro.Client.Effects;

/// <summary>Lets a trail come, stay and go.</summary>
public class FX_Vantro_TrailFade : Behaviour
{
    [Stored] TrailRenderer thisTrail;

    /// <summary>Seconds, as the two below.</summary>
    [Stored] float fadeInTime = 0.1f;
    [Stored] float stayTime = 1;
    [Stored] float fadeOutTime = 0.7f;

    float _elapsed;

    protected override void OnUpdate()
    {
        _elapsed += Clock.Delta;
        var come = _elapsed / Math.Max(fadeInTime, 0.01f);
        var gone = (_elapsed - fadeInTime - stayTime) / Math.Max(fadeOutTime, 0.01f);
        // The lower of the two ramps wins. By default, 0.05 s gives 0.5 on the way in, and 1.45 s
        // gives 0.5 on the way out.
        thisTrail.Values.SetColor(Material.ColorId, Color.White.WithAlpha(Math.Clamp(Math.Min(come, 1 - gone), 0, 1)));
    }
}
