namespace Vantro.Engine;

/// <summary>A way between two states. It is taken when its time has come and all its conditions hold.</summary>
public sealed class AnimatorTransition
{
    /// <summary>Name or tag of the state before; empty for a way from every other state.</summary>
    [Stored] public string From = "";

    [Stored] public string To = "";

    [Stored] public AnimatorCondition[] When = [];

    /// <summary>Share of the state's clip that must have played; below 0 for none.</summary>
    [Stored] public float After = -1;

    /// <summary>Seconds in which the new state's values take over.</summary>
    [Stored] public float Blend;

    /// <summary>Seconds for which the state before must have been seen, or else the new one's values take over at once.</summary>
    [Stored] public float BlendAfter;

    /// <summary>A way from every state may also start its own state again.</summary>
    [Stored] public bool Restarts;
}
