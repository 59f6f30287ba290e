#nullable enable
using System;
using Vantro.Engine;
using Vantro.Orvex.Universe;

namespace Vantro.Client.Core.Systems;

/// <summary>Takes the light of the sky around a camera, for surfaces that mirror it.</summary>
[NotBuilt]
public class IblBakeSystem : RuntimeSystem
{
    [Stored(Optional = true)] public SkyCameraSettings? DefaultSettings;

    public Texture? AmbientCube { get; private set; }
    public Texture? SpecularCube { get; private set; }
    public Texture? NewSpecularCube { get; private set; }

    public void Bake(Camera camera, bool bakeAmbient, bool bakeSpecular, SkyCameraSettings? settings)
    {
    }
}
