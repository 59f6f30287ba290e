using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A player's station. Its marks follow the record.</summary>
public class NavigationStarbaseEntity : NavigationAbstractEntity<StarbaseData>
{
    const long NoStation = -1;

    [Stored] NavigationStarbaseSettings _sharedSettings;
    [Stored(Optional = true)] RendererMaterialListManager? _stationList;
    [Stored(Optional = true)] RendererMaterialListManager? _shieldList;

    /// <summary>The first is for one dock, the next for two.</summary>
    [Stored] SceneObject[] _dryDocks = [];
    [Stored] SceneObject _shield;

    /// <summary>Stands in place of the shield's: nobody may attack at all.</summary>
    [Stored(Optional = true)] SceneObject? _ceaseFire;
    [Stored(Optional = true)] SceneObject? _pipOther;
    [Stored(Optional = true)] SceneObject? _pipPlayer;
    [Stored(Optional = true)] SceneObject? _pipSameAlliance;
    [Stored(Optional = true)] SceneObject? _pipInactive;

    /// <summary>Marks a guest from the rival's server.</summary>
    [Stored(Optional = true)] SceneObject? _rival;

    /// <summary>Marks somebody who is on a visit together with the player.</summary>
    [Stored(Optional = true)] SceneObject? _companion;
    [Stored] SceneObject _meshLODGroup;

    /// <summary>Where fleets that attack it fly.</summary>
    [Stored] float _combatAttackRadius = 2;

    /// <summary>From afar it grows no larger than that: the places around a planet are so far apart that neighbours then don't touch.</summary>
    [Stored] float _largest = 4.6f;

    Vector3 _edge;

    /// <summary>The id of its owner.</summary>
    public string? PlayerId { get; private set; }

    public override long ID => Data?.ID ?? NoStation;
    public NavigationStarbaseSettings SharedSettings => _sharedSettings;
    public float CombatAttackRadius => _combatAttackRadius;

    public override void UpdateShowingEntity()
    {
        if (FollowsScale)
            _meshLODGroup.Transform.LocalScale = new Vector3(MathF.Min(CurrentScale, _largest));
        if (Data != null)
            UpdateProtection();
    }

    public void UpdateData()
    {
        var isReady = Data.ExtraDataReady;
        var isLocal = Data.UserData is { IsLocalPlayer: true };
        var isAllied = !isLocal && Data.UserData is { HasAlliance: true, Alliance.OwnAlliance: true };
        Transform.LocalPosition = viewData.Place(Data.SystemPosition);
        UiAnchor.LocalPosition = LabelSide.IsBelow(Data) ? -_edge : _edge;
        PlayerId = Data.PlayerId;
        if (_poi != null)
            (_poi.ID, _poi.StringID) = (Data.ID, Data.PlayerId);

        var look = !isReady ? _sharedSettings.Inactive : isLocal ? _sharedSettings.PlayerBase : _sharedSettings.OtherBase;
        if (_stationList != null)
            _stationList.SetAll(look.Station);
        if (_shieldList != null)
            _shieldList.SetAll(look.Shield);

        SetObjectActive(_pipPlayer, isReady && isLocal);
        SetObjectActive(_pipSameAlliance, isReady && isAllied);
        SetObjectActive(_pipOther, isReady && !isLocal && !isAllied);
        SetObjectActive(_pipInactive, !isReady);

        var profiles = UserProfileManager.Instance;
        var isGuest = isReady && !isLocal && Data.UserData != null && !profiles.IsUserAtHomeServer(Data.UserData);
        SetObjectActive(_rival, isGuest && profiles.IsLocalUserAtHome());
        SetObjectActive(_companion, isGuest && !profiles.IsLocalUserAtHome());
        for (var i = 0; i < _dryDocks.Length; i++)
            SetObjectActive(_dryDocks[i], isReady && Data.DrydockCount == i + 1);
        UpdateProtection();
    }

    public void SetObjectActive(SceneObject? part, bool active)
    {
        if (part == null || part.ActiveSelf == active)
            return;

        part.SetActive(active);
        MarkBoundsAsDirty();
    }

    public void SetShieldActive(bool value) => SetObjectActive(_shield, value);

    protected override void OnCreated() => _edge = UiAnchor.LocalPosition;

    protected override void AboutToBindData() => StopListening();

    protected override void DidBindData()
    {
        Data.OnUpdate += UpdateData;
        if (Data.UserData != null)
            Data.UserData.OnUpdatedEvent += OnOwnerUpdated;
        UpdateData();
    }

    protected override void AboutToReleaseData() => StopListening();

    /// <summary>A cease-fire begins and ends without news of the station.</summary>
    void UpdateProtection()
    {
        var isCeaseFire = Data.ExtraDataReady && Data.IsCeaseFireActive;
        SetObjectActive(_ceaseFire, isCeaseFire);
        SetShieldActive(Data.ExtraDataReady && Data.Shielded && !isCeaseFire);
    }

    void StopListening()
    {
        if (Data == null)
            return;

        Data.OnUpdate -= UpdateData;
        if (Data.UserData != null)
            Data.UserData.OnUpdatedEvent -= OnOwnerUpdated;
    }

    /// <summary>The owner's server is known later than the station.</summary>
    void OnOwnerUpdated(UserProfile owner) => UpdateData();
}
