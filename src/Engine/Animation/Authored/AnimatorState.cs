namespace Vantro.Engine;

/// <summary>A named state of a layer, with what plays in it. Properties that it doesn't mention go home.</summary>
public sealed class AnimatorState
{
    [Stored] public string Name = "";

    [Stored] public string Tag = "";

    /// <summary>Name of the <see cref="AnimatorGroup"/> that it belongs to.</summary>
    [Stored] public string Group = "";

    [Stored] public AnimationClip? Clip;

    [Stored] public float Speed = 1;

    /// <summary>A number that the speed is multiplied with.</summary>
    [Stored] public string SpeedParameter = "";

    /// <summary>A number that says the share of the clip to show, in place of time.</summary>
    [Stored] public string PlaceParameter = "";

    /// <summary>Begins where it would be a picture later: whoever waits for it sees something at once.</summary>
    [Stored] public bool HasHeadStart;

    /// <summary>Each animator has its own copies.</summary>
    [Stored] public AnimatorStateListener[] Listeners = [];
}
