using System;
using System.Linq;
using System.Runtime.InteropServices;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Chooses the colour of each piece.</summary>
public partial class TerritoryOverlay
{
    /// <summary>The largest that a texel of the clouds may be before its corners show.</summary>
    const float MostPixelsOfTexel = 2.2f;

    static readonly Color32 ClearColor = default;
    static readonly int BelowId = NameHash.Of("_Below");
    static readonly int ExtentId = NameHash.Of("_Extent");

    Span<Color32> ColorLookupData => MemoryMarshal.Cast<byte, Color32>(ColorLookupTexture.Data.AsSpan());

    void Repaint()
    {
        if (!_isDirty && !_allianceColors.AreColorsDirty)
            return;

        _isDirty = false;
        var recoloured = _allianceColors.GetAlliancesWithNewColours();
        var player = LocalPlayer.AllianceId is not 0 and var id ? id : UnknownOwner;
        for (var i = 0; i < TerritoryCount; i++)
        {
            ref var territory = ref _territoryRuntimeData[i];
            if (!territory.IsDirty && !recoloured.Contains(territory.OwnerId))
                continue;

            territory.IsDirty = false;
            UpdateTerritory(i, player);
        }

        for (var i = 0; i < _isJunctionGroupDirty.Length; i++)
        {
            if (_isJunctionGroupDirty[i])
                UpdateJunctionGroup(i, player);
            _isJunctionGroupDirty[i] = false;
        }

        ColorLookupTexture.Apply();
        for (var i = 0; i < TerritoryCount; i++)
            _territoryRenderers[i].SharedMaterials = MaterialsFor(i);
    }

    /// <summary>Where the processor draws, each texel that it reads counts: from afar one for each pixel is enough.</summary>
    void ChooseClouds()
    {
        var camera = CameraUtility.CurrentPrimaryCamera;
        if (Quality.SceneScale >= 1 || camera == null)
            return;

        var values = _defaultMaterial.Values;
        var height = camera.Transform.Position.Y + values.GetFloat(BelowId);
        var isFar = CloudField.PixelsOfTexel(camera, height, values.GetFloat(ExtentId)) < MostPixelsOfTexel;
        _defaultMaterial.SetKeyword("FAR", isFar);
        _contestedMaterial.SetKeyword("FAR", isFar);
    }

    /// <summary>What can't be seen isn't drawn.</summary>
    Material?[] MaterialsFor(int index)
    {
        var border = HasBorders(index) ? _borderMaterial : null;
        return ColorLookupData[_staticData.GetRivalLookup(index)] != ClearColor ? [_contestedMaterial, _contestedLineMaterial, border]
            : [OwnerAt(index) == NeutralTerritoryId ? null : _defaultMaterial, _innerLineMaterial, border];
    }

    bool HasBorders(int index)
    {
        foreach (var neighbour in _staticData.GetTerritoryNeighbours(index))
        {
            if (ColorLookupData[neighbour.SharedBridgeIndex] != ClearColor)
                return true;
        }

        foreach (var group in _staticData.GetTerritoryJunctionGroupIndices(index))
        {
            if (IsAnySeen(_staticData.GetJunctionGroupJunctionIndices(group)))
                return true;
        }

        return IsAnySeen(_staticData.GetTerritoryLoneBridgeLookups(index));
    }

    bool IsAnySeen(ReadOnlySpan<int> texels)
    {
        foreach (var texel in texels)
        {
            if (ColorLookupData[texel] != ClearColor)
                return true;
        }

        return false;
    }

    void UpdateTerritory(int index, long player)
    {
        foreach (var group in _staticData.GetTerritoryJunctionGroupIndices(index))
            _isJunctionGroupDirty[group] = true;

        var colors = ColorLookupData;
        var owner = OwnerAt(index);
        colors[_staticData.GetTerritoryLookup(index)] = colors[_staticData.GetTerritoryInnerBorderLookup(index)] =
            IsLocked(index) ? _overlayColors.LockedColor : owner == NeutralTerritoryId ? _overlayColors.NeutralColor : ColorOf(owner, player);

        // Whichever of the two is painted later, the border between them looks the same.
        foreach (var neighbour in _staticData.GetTerritoryNeighbours(index))
            colors[neighbour.SharedBridgeIndex] = ColorBetween(owner, OwnerAt(neighbour.TerritoryIndex), player);
        foreach (var bridge in _staticData.GetTerritoryLoneBridgeLookups(index))
            colors[bridge] = owner == player ? _overlayColors.OutlineColor : ClearColor;

        colors[_staticData.GetRivalLookup(index)] = IsLocked(index) ? ClearColor : RivalAt(index, player);
    }

    void UpdateJunctionGroup(int group, long player)
    {
        var junctions = _staticData.GetJunctionGroupJunctionIndices(group);
        if (junctions.Length == 0)
            return;

        var colors = ColorLookupData;
        var (owner, isOneOwners) = (OwnerOfJunction(junctions[0]), true);
        foreach (var junction in junctions)
        {
            var other = OwnerOfJunction(junction);
            colors[junction] = other == player ? _overlayColors.OutlineColor : ClearColor;
            isOneOwners &= other == owner;
        }

        var isAtTheEdge = junctions.Length == 2;
        if (!isOneOwners || owner == NeutralTerritoryId || owner != player && isAtTheEdge)
            return;

        var color = owner == player && isAtTheEdge ? _overlayColors.OutlineColor : ColorOf(owner, player);
        foreach (var junction in junctions)
            colors[junction] = color;
    }

    bool IsLocked(int index) => _staticData.GetOverlayId(index) == TerritoryCaptureManager.TutorialOverlayId;

    /// <summary>Nobody's while it is locked.</summary>
    long OwnerAt(int index) => IsLocked(index) ? NeutralTerritoryId : _territoryRuntimeData[index].OwnerId;

    long OwnerOfJunction(int junction) => OwnerAt(_staticData.GetTerritoryIndexForJunctionIndex(junction));

    Color32 ColorOf(long owner, long player) => owner == player ? _overlayColors.PlayerAllianceColor : _allianceColors.GetAllianceColor(owner);

    Color32 ColorBetween(long owner, long other, long player) =>
        owner == other ? owner == NeutralTerritoryId ? ClearColor : ColorOf(owner, player)
        : owner == player || other == player ? _overlayColors.OutlineColor : ClearColor;

    /// <summary>The colour of who is ahead among those that want the territory while it is fought for.</summary>
    Color32 RivalAt(int index, long player)
    {
        ref readonly var territory = ref _territoryRuntimeData[index];
        if (!Territories.IsTerritoryTakeoverActive(territory.TerritoryId))
            return ClearColor;

        var owner = territory.OwnerId;
        var rival = Territories.TryGetTerritoryTakeoverData(territory.TerritoryId, out var takeover)
            ? takeover.Scores.Where(score => score.Key != owner).OrderByDescending(static score => score.Value).ThenBy(static score => score.Key)
                .Select(static score => score.Key).FirstOrDefault() : 0;
        return rival == player ? _overlayColors.PlayerAllianceColor : _allianceColors.HasColor(rival) ? _allianceColors.GetAllianceColor(rival) : _overlayColors.RivalColor;
    }
}
