using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>An alliance's station at its mooring. That of the player's alliance has a ring of another colour, and so has one that is attacked.</summary>
public class NavigationAllianceStarbaseEntity : NavigationAbstractEntity<AllianceStarbaseData>
{
    const long NoStation = -1;

    [Stored] SceneObject _model;

    /// <summary>Stands for the server's own model of it until that has come.</summary>
    [Stored] SceneObject _hull;
    [Stored] SceneObject _ownMark;
    [Stored] SceneObject _otherMark;
    [Stored] SceneObject _attackedMark;

    /// <summary>The art of the model that was asked for.</summary>
    long _art = -1;
    SceneObject? _ownHull;

    public override long ID => Data?.ID ?? NoStation;

    protected override void OnEnabled() => Hear(ref AllianceEvents.OwnAllianceChangedEvent, OnAllianceChanged);

    public override void UpdateShowingEntity()
    {
        // The station may have been towed to another mooring of the same star.
        Transform.LocalPosition = viewData.Place(Data);
        if (FollowsScale)
            _model.Transform.LocalScale = new Vector3(CurrentScale);
        if (Data != null && _attackedMark.ActiveSelf != (Data.AttackTime != null))
            ShowMark();
    }

    protected override void DidBindData()
    {
        if (_poi != null)
            (_poi.Enabled, _poi.ID, _poi.AllianceId) = (!Data.NonInteractive, Data.ID, Data.AllianceProfile.Id);
        SceneObject.Name = $"AllianceStarbaseEntity [Id: {Data.ID}]";
        Transform.LocalPosition = viewData.Place(Data);
        _model.Transform.LocalScale = new Vector3(CurrentScale);
        ShowMark();
        LoadHull();
        MarkBoundsAsDirty();
    }

    void OnAllianceChanged()
    {
        if (Data != null)
            ShowMark();
    }

    void ShowMark()
    {
        var (isOwn, isAttacked) = (LocalPlayer.AllianceId == Data.AllianceProfile.Id, Data.AttackTime != null);
        _attackedMark.SetActive(isAttacked);
        _ownMark.SetActive(isOwn && !isAttacked);
        _otherMark.SetActive(!isOwn && !isAttacked);
    }

    void LoadHull()
    {
        if (AllianceStarbaseManager.Instance.GetAllianceStarbaseConfig()?.SystemIdRefs?.ArtId is not { } art || art == _art)
            return;

        _art = art;
        if (AssetDefinition.Find<ShipDefinition>(art)?.SlimShip is { IsEmpty: false } ship)
            ship.GetLoadedResource<SceneObject>(Hub.CoroutineMonoBehaviour, model => ShowHull(art, model), null, SceneObject);
    }

    void ShowHull(long art, SceneObject? model)
    {
        if (this == null || art != _art || model == null)
            return;

        Destroy(_ownHull);
        _ownHull = Instantiate(model, _hull.Transform.Parent!);
        GameObjectUtils.SetLayerRecursive(_ownHull, _hull.Layer);
        _hull.SetActive(false);
        MarkBoundsAsDirty();
    }
}
