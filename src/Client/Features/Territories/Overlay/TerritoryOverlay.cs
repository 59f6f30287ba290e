using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>
/// Shows on the map of the galaxy whose space it is. The shapes never change: each piece of them looks up its colour in a small texture, and when a
/// territory changes hands only some texels are written.
/// </summary>
public partial class TerritoryOverlay : Behaviour
{
    public const long NeutralTerritoryId = 0;
    const long UnknownOwner = -1;

    /// <summary>For all of them alike, however large they are: where the simpler shapes begin, their borders differ by a pixel at most.</summary>
    const float Grain = 110;

    struct TerritoryRuntimeData
    {
        public bool IsDirty;

        /// <summary>-1 until the server has told.</summary>
        public long TerritoryId;

        /// <summary>An alliance, or one of the two above.</summary>
        public long OwnerId;
    }

    [Stored] OverlayStaticData _staticData;
    [Stored] TerritoryOverlayColors _overlayColors;

    /// <summary>Draws the space within, the line along its inside, and the borders themselves.</summary>
    [Stored] Material _defaultMaterial;
    [Stored] Material _innerLineMaterial;
    [Stored] Material _borderMaterial;

    /// <summary>Draws space that is fought for.</summary>
    [Stored] Material _contestedMaterial;
    [Stored] Material _contestedLineMaterial;

    readonly Dictionary<long, int> _territoryIdToIndex = [];
    DetailRenderer[] _territoryRenderers = [];
    TerritoryRuntimeData[] _territoryRuntimeData = [];
    bool[] _isJunctionGroupDirty = [];
    TerritoryOverlayAllianceColors _allianceColors = null!;
    bool _isDirty;
    bool _territoriesLinked;

    public Texture ColorLookupTexture { get => Late.Of(field); private set; }
    public int TerritoryCount => _staticData.TerritoryCount;

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    protected override void OnCreated()
    {
        _allianceColors = new TerritoryOverlayAllianceColors(_overlayColors);
        ColorLookupTexture = new Texture(_staticData.TextureWidth, _staticData.TextureHeight) { Name = "territories", Filter = TextureFilter.Point };
        foreach (var material in (Material[])[_defaultMaterial, _innerLineMaterial, _borderMaterial, _contestedMaterial, _contestedLineMaterial])
            material.MainTexture = ColorLookupTexture;

        _isJunctionGroupDirty = new bool[_staticData.JunctionGroupCount];
        _territoryRuntimeData = [.. Enumerable.Range(0, TerritoryCount).Select(static _ => new TerritoryRuntimeData { TerritoryId = -1, OwnerId = UnknownOwner })];
        _territoryRenderers = [.. Enumerable.Range(0, TerritoryCount).Select(MakeRenderer)];
    }

    protected override void OnEnabled()
    {
        _allianceColors.Reset();
        for (var i = 0; i < TerritoryCount; i++)
        {
            _territoryRuntimeData[i].OwnerId = UnknownOwner;
            _territoryRenderers[i].SceneObject.Layer = SceneObject.Layer;
        }

        LinkTerritoryIdsToOverlayData();
        Hear(ref TerritoryCaptureEvents.TerritoriesRetrievedEvent, LinkTerritoryIdsToOverlayData);
        Hear(ref TerritoryCaptureEvents.TerritoryOwnerUpdatedEvent, TerritoryOwnerUpdatedEventHandler);
        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, TerritoryTakeoverUpdatedEventHandler);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, PaintAll);
        Hear(ref AllianceEvents.LocalAllianceSyncedEvent, OnAllianceSynced);
        for (var i = 0; i < TerritoryCount; i++)
            SetTerritoryOwner(i, Territories.TryGetTerritoryOwnerData(_territoryRuntimeData[i].TerritoryId, out var owner) ? OwnerOf(owner) : NeutralTerritoryId);
    }

    protected override void OnLateUpdate()
    {
        Repaint();
        ChooseClouds();
    }

    protected override void OnDestroyed() => DestroyNow(ColorLookupTexture);

    /// <summary>The place on the map; zero for a territory without a shape, as below.</summary>
    public Vector3 GetTerritoryCentre(long territoryId) =>
        TryGetTerritoryIndexForTerritoryId(territoryId, out var i) ? Vector3.Transform(_staticData.GetTerritoryCentre(i), _territoryRenderers[i].Transform.LocalToWorld) : Vector3.Zero;

    public Vector3 GetEmblemScale(long territoryId) =>
        TryGetTerritoryIndexForTerritoryId(territoryId, out var i) ? new Vector3(_staticData.GetTerritoryEmblemSize(i)) : Vector3.Zero;

    public Vector2 GetTerritoryColourTextureCoordinate(long territoryId) => TryGetTerritoryIndexForTerritoryId(territoryId, out var i)
        ? CalculateTextureCoordinate(_staticData.TextureWidth, _staticData.TextureHeight, _staticData.GetTerritoryLookup(i)) : Vector2.Zero;

    /// <summary>The middle of a texel.</summary>
    public static Vector2 CalculateTextureCoordinate(int width, int height, int index) => new((index % width + 0.5f) / width, (index / width + 0.5f) / height);

    static long OwnerOf(TerritoryOwner owner) => owner.TerritoryHasOwner ? owner.OwnerId : NeutralTerritoryId;

    DetailRenderer MakeRenderer(int territory)
    {
        var shape = new SceneObject($"territory {_staticData.GetOverlayId(territory)}") { Layer = SceneObject.Layer };
        shape.Transform.SetParent(Transform, false);
        var renderer = shape.AddComponent<DetailRenderer>();
        renderer.Meshes = _staticData.GetMeshes(territory);
        renderer.Grain = Grain / renderer.Bounds.Size.Length();
        return renderer;
    }

    void LinkTerritoryIdsToOverlayData()
    {
        List<Territory>? territories = null;
        if (_territoriesLinked || !Territories.TerritoriesLoaded || !GameWorldManager.Instance.GalaxyLoaded || !Territories.TryGetAllTerritories(ref territories))
            return;

        foreach (var territory in territories)
        {
            for (var i = 0; i < TerritoryCount; i++)
            {
                if (_staticData.GetOverlayId(i) == (int)territory.OverlayId)
                {
                    _territoryRuntimeData[i].TerritoryId = territory.TerritoryId;
                    _territoryIdToIndex[territory.TerritoryId] = i;
                    break;
                }
            }
        }

        for (var i = 0; i < TerritoryCount; i++)
        {
            if (_territoryRuntimeData[i].TerritoryId <= 0)
                Debug.LogErrorFormat("{0}::LinkTerritoryIdsToOverlayData - no territory id found for Territory {1}", nameof(TerritoryOverlay), _staticData.GetOverlayId(i));
        }

        _territoriesLinked = true;
    }

    bool TryGetTerritoryIndexForTerritoryId(long id, out int index)
    {
        if (_territoryIdToIndex.TryGetValue(id, out index))
            return true;

        if (_territoriesLinked)
            Debug.LogErrorFormat("No territory found with id {0}", id);
        else
            Debug.LogError("Territory IDs are not set");
        index = -1;
        return false;
    }

    void SetTerritoryOwner(int index, long newAllianceId)
    {
        ref var territory = ref _territoryRuntimeData[index];
        var previous = territory.OwnerId;
        if (previous == newAllianceId)
            return;

        foreach (var neighbour in _staticData.GetTerritoryNeighbours(index))
        {
            ref var other = ref _territoryRuntimeData[neighbour.TerritoryIndex];
            other.IsDirty |= other.OwnerId == previous || other.OwnerId == newAllianceId;
        }

        _allianceColors.TerritoryUpdated(previous, newAllianceId);
        territory.OwnerId = newAllianceId;
        territory.IsDirty = _isDirty = true;
    }

    void TerritoryOwnerUpdatedEventHandler(TerritoryOwner owner)
    {
        if (owner == null)
            Debug.LogErrorFormat("{0}::TerritoryOwnerUpdatedEventHandler - Cannot update owner as owner data is null", nameof(TerritoryOverlay));
        else if (TryGetTerritoryIndexForTerritoryId(owner.TerritoryId, out var i))
            SetTerritoryOwner(i, OwnerOf(owner));
    }

    /// <summary>A fight has begun or ended, or somebody else is ahead in it.</summary>
    void TerritoryTakeoverUpdatedEventHandler(TerritoryTakeover takeover)
    {
        if (takeover != null && _territoryIdToIndex.TryGetValue(takeover.TerritoryId, out var i))
            _territoryRuntimeData[i].IsDirty = _isDirty = true;
    }

    void OnAllianceSynced(AllianceProfile alliance) => PaintAll();

    void PaintAll()
    {
        for (var i = 0; i < TerritoryCount; i++)
            _territoryRuntimeData[i].IsDirty = true;
        _isDirty = true;
    }
}
