using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>The emblem of an alliance, as it lies on the map.</summary>
public class EmblemMaterial
{
    [Stored] int _emblemId;
    [Stored] Sprite _emblem = null!;

    public int EmblemId => _emblemId;
    public Sprite Emblem => _emblem;

    /// <summary>Made of the emblem when it is first seen.</summary>
    public Material? Material { get; set; }
}

/// <summary>The emblems that are seen on the map.</summary>
public class AllianceEmblemMaterials : SettingsAsset
{
    static readonly int PartId = NameHash.Of("_Part");

    [Stored] List<EmblemMaterial> _allianceEmblems = [];

    /// <summary>The material that shows the emblems.</summary>
    [Stored] Material _look = null!;

    public bool TryGetMaterial(int emblemId, [NotNullWhen(true)] out Material? material)
    {
        material = null;
        if (_allianceEmblems.Find(entry => entry.EmblemId == emblemId) is not { } emblem)
        {
            Debug.LogErrorFormat("{0}::No Emblem Material Resource found for emblem ID {1}", nameof(AllianceEmblemMaterials), emblemId);
            return false;
        }

        if (emblem.Material == null)
        {
            var part = emblem.Emblem.Uv;
            emblem.Material = new Material(_look) { Name = $"emblem {emblemId}", MainTexture = emblem.Emblem.Texture };
            emblem.Material.Values.SetVector(PartId, new Vector4(part.Min, part.Size.X, part.Size.Y));
        }

        material = emblem.Material;
        return true;
    }
}
