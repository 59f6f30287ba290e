using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Where a panel goes, and whether it is there.</summary>
[Serializable]
public class MovementState
{
    /// <summary>Without it the panel only comes and goes.</summary>
    [Stored] public bool Move;
    [Stored] public bool Active;
    [Stored] public Vector2 EndPos;
    [Stored] public float TransitionTime;
    [Stored] public Ease EaseType;

    /// <summary>Rounds the place to whole units.</summary>
    [Stored] public bool Snap;
}
