/*
 * Stores a named set of scene limits, which SceneCheck compares field by field with what it
 * measured.
 */
using System;

namespace Vantro.Orvex.BuildTools;

/// <summary>What a scene may take, for whoever checks one. 0 sets no limit.</summary>
public sealed class ValidationProfile : SettingsAsset
{
    [Stored] string prooflieName = "";
    [Stored] ValidationData optimalData = new();

    public new string Name => prooflieName;
    public ValidationData Optimal => optimalData;

    /// <summary>
    /// SceneCheck reads these through GetFields, which returns public fields, and prints their
    /// names; so a limit must be a public field, and renaming one changes the report.
    /// </summary>
    [Serializable]
    public sealed class ValidationData
    {
        [Stored] public int MeshCount;
        [Stored] public int VertexCount;
        [Stored] public int TransparentCount;
        [Stored] public int ParticalSystemCount;
        [Stored] public int ParticleCount;
        [Stored] public int SetPassCallCount;
        [Stored] public int BatchesCount;
        [Stored] public int ShadowCasterCount;
        [Stored] public int TextureCount;
        [Stored] public float OverdrawFactor;
    }
}
