namespace Vantro.Engine;

/// <summary>Bones that may pull at one point of a mesh.</summary>
public enum SkinWeights
{
    OneBone = 1,
    TwoBones = 2,
    FourBones = 4,
    Unlimited = 255,
}
