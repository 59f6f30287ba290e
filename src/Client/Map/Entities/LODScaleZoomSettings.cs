using System;

namespace Vantro.Orvex.Navigation;

/// <summary>Says at which zoom levels an entity changes its size.</summary>
[Serializable]
public class LODScaleZoomSettings
{
    [Stored] public bool ScaleNear = true;
    [Stored] public bool ScaleMiddle = true;
    [Stored] public bool ScaleFar = true;
}
