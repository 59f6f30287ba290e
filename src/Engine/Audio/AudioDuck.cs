using System;

namespace Vantro.Engine;

/// <summary>Takes others down while the part of its object is heard.</summary>
public sealed class AudioDuck : Behaviour
{
    [Stored] private AudioComponent[] others = [];
    [Stored] private float volume = 0.5f;

    /// <summary>Seconds for the way down and for the way back.</summary>
    [Stored] private float seconds = 1.5f;
    private bool isDown;

    protected override void OnUpdate()
    {
        if (GetComponent<AudioComponent>() is { } part && part.IsActive != isDown)
        {
            isDown = !isDown;
            Array.ForEach(others, other => other.MoveTo(isDown ? volume : 1, 0, seconds));
        }
    }
}
