using System.Numerics;
using Vantro.Engine;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>An alliance's station at its mooring. The own one has a ring of another colour.</summary>
public class NavigationAllianceStarbaseEntity : NavigationAbstractEntity<AllianceStarbaseData>
{
    const long NoStation = -1;

    [Stored] SceneObject _model = null!;
    [Stored] SceneObject _ownMark = null!;
    [Stored] SceneObject _otherMark = null!;

    public override long ID => Data?.ID ?? NoStation;

    public override void UpdateShowingEntity()
    {
        // The station may have been towed to another mooring of the same star.
        Transform.LocalPosition = viewData.Place(Data);
        if (FollowsScale)
            _model.Transform.LocalScale = new Vector3(CurrentScale);
    }

    protected override void DidBindData()
    {
        if (_poi != null)
            (_poi.Enabled, _poi.ID) = (!Data.NonInteractive, Data.ID);
        SceneObject.Name = $"AllianceStarbaseEntity [Id: {Data.ID}]";
        Transform.LocalPosition = viewData.Place(Data);
        _model.Transform.LocalScale = new Vector3(CurrentScale);
        var isOwn = LocalPlayer.AllianceId == Data.ID;
        _ownMark.SetActive(isOwn);
        _otherMark.SetActive(!isOwn);
        MarkBoundsAsDirty();
    }
}
