#nullable disable
using System.Collections;
using System.Numerics;
using Vantro.Client.AssetBundles;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.Core.Systems;

/// <summary>One look of a station, and for which stations it is. A condition counts only where it is asked for.</summary>
public class SystemStarbaseRenderSettings : SettingsAsset
{
    [Stored] public bool UseZoom = true;
    [Stored] public ZoomLevels ZoomLevel;
    [Stored] public bool UseDryDock = true;
    [Stored] public int DryDockCount = 1;

    /// <summary>Exactly one of the three owners can match.</summary>
    [Stored] public bool UseOwner = true;
    [Stored] public bool MyStation = true;
    [Stored] public bool Alliance = true;
    [Stored] public bool Other = true;
    [Stored] public bool UseShield = true;
    [Stored] public bool Shield = true;
    [Stored] public bool UseCeaseFireShield;
    [Stored] public bool UseServerRival;
    [Stored] public bool UseServerHome;
    [Stored] public AssetBundleResource DisplayObject = new();

    SceneObject _loaderReference;

    public Material[] Materials { get; private set; }
    public Mesh Mesh { get; private set; }
    public bool Loaded { get; private set; }
    public Quaternion Rotation { get; private set; }
    public Vector3 LocalScale { get; private set; }

    /// <summary>Takes the mesh out of the model and lets go of the rest.</summary>
    public IEnumerator LoadAsset()
    {
        _loaderReference = AssetBundleResource.CreateTrackerObject();
        _loaderReference.Name = Name;
        yield return WaitForLoadedResource.LoadAndWait(DisplayObject, _loaderReference, false);
        if (DisplayObject.LoadedResource is not SceneObject model || model == null)
        {
            Debug.LogErrorFormat("There is no station model for '{0}': {1}", Name, DisplayObject.Error);
            yield break;
        }

        var renderer = model.GetComponentInChildren<MeshRenderer>(true);
        (Materials, Mesh) = (renderer.SharedMaterials, renderer.Mesh);
        (Rotation, LocalScale) = (model.Transform.Rotation, model.Transform.LocalScale);
        DisplayObject.Release(true);
        Loaded = true;
    }

    public void Unload()
    {
        (Materials, Mesh, Loaded) = (null, null, false);
        if (_loaderReference != null)
            Hub.AssetBundles.AssetBundleManager.DestroyObjectAndAssets(_loaderReference);
        _loaderReference = null;
    }

    public bool Matches(StarbaseData station, ZoomLevels zoom) =>
        (!UseZoom || ZoomLevel == zoom) &&
        (!UseDryDock || DryDockCount == station.DrydockCount) &&
        (!UseOwner || !station.ExtraDataReady || MatchesOwner(station.UserData)) &&
        (!UseShield || station.ExtraDataReady && !station.IsCeaseFireActive && Shield == station.Shielded) &&
        (!UseCeaseFireShield || station.IsCeaseFireActive) &&
        (!UseServerRival || UserProfileManager.Instance.IsLocalUserAtHome() && !UserProfileManager.Instance.IsUserAtHomeServer(station.UserData)) &&
        (!UseServerHome || !UserProfileManager.Instance.IsLocalUserAtHome() && !UserProfileManager.Instance.IsUserAtHomeServer(station.UserData));

    bool MatchesOwner(UserProfile owner)
    {
        var isMine = owner is { IsLocalPlayer: true };
        var isAllied = !isMine && owner is { HasAlliance: true, Alliance.OwnAlliance: true };
        return MyStation == isMine && Alliance == isAllied && Other == (!isMine && !isAllied);
    }
}
