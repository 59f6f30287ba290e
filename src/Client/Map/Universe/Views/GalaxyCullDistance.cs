using System;

namespace Vantro.Client.Core;

/// <summary>The heights of the camera between which something is seen, as shares of the whole way.</summary>
[Serializable]
public class GalaxyCullDistance
{
    [Stored] public QualityManagerSetting QualityLevel;
    [Stored] public float MinY;
    [Stored] public float MaxY = 1;
}
