using System;

namespace Vantro.Client.UI;

/// <summary>What a panel does when its screen comes or goes.</summary>
[Serializable]
public class VisibilityStatePair
{
    [Stored] public bool Enable;
    [Stored] public VisibilityState State;
}
