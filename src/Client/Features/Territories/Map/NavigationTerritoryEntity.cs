/*
 * Places a territory on the galaxy map and keeps its emblem in step with its owner. Binding clears
 * what the last territory left, and for tier 3 and above sets the emblem's size and colour lookup,
 * then listens for owner changes. Owners arrive through TerritoryOwnerUpdatedEventHandler, which
 * leads to UpdateTerritoryOwner; changes to the alliance's own profile lead there too. Releasing
 * the data ends both subscriptions.
 */
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The middle of a territory in the galaxy. Large ones show the emblem of their alliance, in the colour that their space has.</summary>
public class NavigationTerritoryEntity : NavigationAbstractEntity<TerritoryLocationData>
{
    /// <summary>
    /// Marks that no emblem is shown, and is also the ID while no data is bound.
    /// </summary>
    const int InvalidEmblemId = -1;
    const int SmallestTierWithEmblem = 3;

    static readonly int ZoneColourTextureId = NameHash.Of("_ZoneColorTexture");
    static readonly int ZoneColorTextureCoordinateId = NameHash.Of("_ZoneColorTextureCoordinate");

    [Stored] MeshRenderer _emblemRenderer;
    [Stored] AllianceEmblemMaterials _emblemMaterials;

    /// <summary>
    /// While this is set, its DirtyFlagsObservable is subscribed. SetNoAllianceEmblem ends both
    /// together.
    /// </summary>
    AllianceProfile? _allianceProfile;
    int _emblemId = InvalidEmblemId;

    public override long ID => Data?.ID ?? InvalidEmblemId;

    static TerritoryOverlay Overlay => NavigationManager.Current.TerritoryOverlay;

    public void UpdateTerritoryOwner(AllianceProfile? newAllianceProfile)
    {
        if (newAllianceProfile is not { Id: not 0 })
        {
            SetNoAllianceEmblem();
            return;
        }

        // A changed profile comes in as the same object, so the emblem is compared with the
        // remembered number to notice a new one.
        if (newAllianceProfile == _allianceProfile && newAllianceProfile.Emblem == _emblemId)
            return;

        // Leaves the old profile before the new one is subscribed, or changes would be heard
        // twice.
        SetNoAllianceEmblem();
        _allianceProfile = newAllianceProfile;
        _emblemId = newAllianceProfile.Emblem;
        newAllianceProfile.DirtyFlagsObservable.Subscribe(AllianceProfileUpdatedEventHandler);
        // Without a material the emblem stays hidden, but the subscription is already made, so a
        // later change of emblem can still show it.
        if (!_emblemMaterials.TryGetMaterial(_emblemId, out var material))
            return;

        _emblemRenderer.SharedMaterial = material;
        _emblemRenderer.Enabled = true;
    }

    public void SetNoAllianceEmblem()
    {
        _emblemRenderer.SharedMaterials = [];
        _emblemRenderer.Enabled = false;
        if (_allianceProfile != null)
            _allianceProfile.DirtyFlagsObservable.Unsubscribe(AllianceProfileUpdatedEventHandler);

        (_allianceProfile, _emblemId) = (null, InvalidEmblemId);
    }

    public override void UpdateShowingEntity()
    {
    }

    protected override void AboutToBindData() => Forget();

    protected override void DidBindData()
    {
        Transform.LocalPosition = viewData.Place(Data, NodeDepth.Galaxy);
        // Tier 2, for example, stops here: it gets its place but neither an emblem nor a
        // subscription.
        if (Data.Territory is not { Tier: >= SmallestTierWithEmblem } territory)
            return;

        _emblemRenderer.Transform.LocalScale = Overlay.GetEmblemScale(territory.TerritoryId);
        var place = Overlay.GetTerritoryColourTextureCoordinate(territory.TerritoryId);
        _emblemRenderer.Values.SetTexture(ZoneColourTextureId, Overlay.ColorLookupTexture);
        _emblemRenderer.Values.SetVector(ZoneColorTextureCoordinateId, new Vector4(place, 0, 0));
        // Subscribed before the request below, which passes no callback: the owner is taken from
        // this event.
        TerritoryCaptureEvents.TerritoryOwnerUpdatedEvent += TerritoryOwnerUpdatedEventHandler;
        if (TerritoryCaptureManager.Instance.TryGetTerritoryOwnerData(territory.TerritoryId, out var owner))
            TerritoryOwnerUpdatedEventHandler(owner);
        else
            TerritoryCaptureManager.Instance.RequestTerritoryOwnerData(territory.TerritoryId, null);
    }

    protected override void AboutToReleaseData() => Forget();

    void Forget()
    {
        TerritoryCaptureEvents.TerritoryOwnerUpdatedEvent -= TerritoryOwnerUpdatedEventHandler;
        SetNoAllianceEmblem();
    }

    void TerritoryOwnerUpdatedEventHandler(TerritoryOwner territoryOwner)
    {
        // The event tells of other territories too. One without an owner passes null, which hides
        // the emblem.
        if (territoryOwner != null && territoryOwner.TerritoryId == ID)
            UpdateTerritoryOwner(territoryOwner.TerritoryHasOwner ? AllianceManager.Instance.GetAllianceProfile(territoryOwner.OwnerId) : null);
    }

    void AllianceProfileUpdatedEventHandler(int dirtyFlags) => UpdateTerritoryOwner(_allianceProfile);
}
