using System;
using System.Numerics;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>
/// The shapes of the territories. The build makes them from the stars' places; a territory is known here by its place in the list. Each piece of a shape has
/// a texel of the overlay's texture, whose colour it shows.
/// </summary>
public sealed class OverlayStaticData : SettingsAsset
{
    [Stored] int _textureWidth = 1;
    [Stored] int _textureHeight = 1;
    [Stored] long[] _overlayIds = [];
    [Stored] int[] _territoryCentreColourLookup = [];
    [Stored] int[] _territoryBorderColourLookup = [];
    [Stored] int[] _rivalColourLookup = [];
    [Stored] TerritoryNeighboursJaggedArray _territoryNeighbours = new();

    /// <summary>Borders to space that nobody can have.</summary>
    [Stored] IntegerJaggedArray _loneBridges = new();

    /// <summary>Has for each territory the places where its borders meet others; for each such place the texels of its pieces.</summary>
    [Stored] IntegerJaggedArray _territoryToJunctionLists = new();
    [Stored] IntegerJaggedArray _junctionIndexArrays = new();

    /// <summary>Whose each such piece is, from the first of these texels on.</summary>
    [Stored] int[] _junctionTerritories = [];
    [Stored] int _firstJunction;
    [Stored] Vector3[] _territoryCentres = [];
    [Stored] float[] _territoryEmblemSizes = [];
    [Stored] PackedMesh[] _meshes = [];

    /// <summary>The mesh with fewer triangles, and with fewer still.</summary>
    [Stored] PackedMesh[] _farMeshes = [];
    [Stored] PackedMesh[] _farthestMeshes = [];

    public int TerritoryCount => _overlayIds.Length;
    public int JunctionGroupCount => _junctionIndexArrays.Length;
    public int TextureWidth => _textureWidth;
    public int TextureHeight => _textureHeight;

    public long GetOverlayId(int territory) => _overlayIds[territory];

    /// <summary>The meshes from near to far. Their parts: the space within, the line along its inside, and the borders themselves.</summary>
    public Mesh[] GetMeshes(int territory) => [_meshes[territory].Mesh, _farMeshes[territory].Mesh, _farthestMeshes[territory].Mesh];

    public ReadOnlySpan<Neighbour> GetTerritoryNeighbours(int territory) => _territoryNeighbours[territory];
    public Vector3 GetTerritoryCentre(int territory) => _territoryCentres[territory];
    public float GetTerritoryEmblemSize(int territory) => _territoryEmblemSizes[territory];
    public int GetTerritoryLookup(int territory) => _territoryCentreColourLookup[territory];
    public int GetTerritoryInnerBorderLookup(int territory) => _territoryBorderColourLookup[territory];

    /// <summary>Has a colour while others fight for the territory.</summary>
    public int GetRivalLookup(int territory) => _rivalColourLookup[territory];
    public ReadOnlySpan<int> GetTerritoryLoneBridgeLookups(int territory) => _loneBridges[territory];
    public ReadOnlySpan<int> GetTerritoryJunctionGroupIndices(int territory) => _territoryToJunctionLists[territory];
    public ReadOnlySpan<int> GetJunctionGroupJunctionIndices(int group) => _junctionIndexArrays[group];
    public int GetTerritoryIndexForJunctionIndex(int junction) => _junctionTerritories[junction - _firstJunction];
}
