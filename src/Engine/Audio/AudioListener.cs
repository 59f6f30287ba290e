using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>The ears of the player. The one that was enabled last counts.</summary>
public sealed class AudioListener : Behaviour
{
    private static readonly List<AudioListener> Live = [];

    public static AudioListener? Current => Live.Count > 0 ? Live[^1] : null;

    protected override void OnEnabled() => Live.Add(this);

    protected override void OnDisabled() => Live.Remove(this);
}
