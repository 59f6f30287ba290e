using System.Collections.Generic;
using Vantro.Client.AssetBundles;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.OrvexServer.Events;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>The emblem of an alliance, as it lies on the map.</summary>
public class EmblemMaterial
{
    [Stored] int _emblemId;

    /// <summary>Its drawing.</summary>
    [Stored] AssetBundleResource _emblemMaterialResource = new();

    public int EmblemId => _emblemId;
    public AssetBundleResource EmblemMaterialResource => _emblemMaterialResource;

    /// <summary>Made of the drawing, once.</summary>
    public Material? Material { get; set; }
}

/// <summary>The emblems that are seen on the map. Each is there for as long as somebody shows it, and once however many do.</summary>
public class AllianceEmblemMaterials : SettingsAsset
{
    [Stored] List<EmblemMaterial> _allianceEmblems = [];

    /// <summary>What the drawings are shown with.</summary>
    [Stored] Material _look = null!;

    readonly ReferenceCounter<EmblemMaterial> _emblemReferenceCounter = new();

    /// <summary>The number of an emblem that is there now.</summary>
    public HubEvent<int, Material> EmblemLoadedEvent;

    public void LoadEmblemResourceForId(int emblemId)
    {
        if (Find(emblemId) is not { } emblem)
            return;

        _emblemReferenceCounter.IncrementCount(emblem);
        var resource = emblem.EmblemMaterialResource;
        if (resource.IsLoaded)
            EmblemLoadedEvent.Raise(emblemId, MaterialOf(emblem));
        else if (!resource.IsLoading)
        {
            resource.DidCompleteLoadEvent -= EmblemResourceLoadedEventHandler;
            resource.DidCompleteLoadEvent += EmblemResourceLoadedEventHandler;
            resource.Load<Texture>(this);
        }
    }

    public void ReleaseEmblemResourceForId(int emblemId)
    {
        if (Find(emblemId) is not { } emblem)
            return;

        if (!_emblemReferenceCounter.Contains(emblem))
        {
            Debug.LogErrorFormat("{0}::ReleaseEmblemResourceForId - Tried to release emblem resource for id {1} but no resource is loaded", nameof(AllianceEmblemMaterials), emblemId);
            return;
        }

        _emblemReferenceCounter.DecrementCount(emblem);
        if (_emblemReferenceCounter.Contains(emblem))
            return;

        // Lists show the same drawing.
        emblem.EmblemMaterialResource.Release(clearMemory: false);
        emblem.Material = null;
    }

    Material MaterialOf(EmblemMaterial emblem)
    {
        if (emblem.Material == null)
            emblem.Material = new Material(_look) { Name = $"emblem {emblem.EmblemId}", MainTexture = emblem.EmblemMaterialResource.LoadedResource as Texture };
        return emblem.Material;
    }

    EmblemMaterial? Find(int emblemId)
    {
        var emblem = _allianceEmblems.Find(entry => entry.EmblemId == emblemId);
        if (emblem == null)
            Debug.LogErrorFormat("{0}::No Emblem Material Resource found for emblem ID {1}", nameof(AllianceEmblemMaterials), emblemId);
        return emblem;
    }

    void EmblemResourceLoadedEventHandler(AssetBundleResource resource)
    {
        resource.DidCompleteLoadEvent -= EmblemResourceLoadedEventHandler;
        if (_allianceEmblems.Find(entry => entry.EmblemMaterialResource == resource) is { } emblem)
            EmblemLoadedEvent.Raise(emblem.EmblemId, MaterialOf(emblem));
    }
}
