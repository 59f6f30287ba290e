using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Marks a system where there has been fighting.</summary>
public class NavigationHotSpotEntity : NavigationAbstractEntity<HotSpotData>
{
    const long NoSystem = -1;

    [Stored] NavigationHotspotSettings _settings;
    [Stored] List<SceneObject> _grades = new();

    public override long ID => Data?.ID ?? NoSystem;
    public NavigationHotspotSettings SharedSettings => _settings;

    public override void UpdateShowingEntity()
    {
        if (FollowsScale)
            Transform.LocalScale = new Vector3(CurrentScale);
    }

    protected override void DidBindData()
    {
        Transform.LocalPosition = viewData.Place(Data);
        // Its words begin beside the ring, on the side where they don't lie over it.
        if (UiAnchor != Transform)
            UiAnchor.LocalPosition = UiAnchor.LocalPosition with { X = -MathF.Abs(UiAnchor.LocalPosition.X) * Fonts.Side };
        // A rank without a grade shows nothing.
        var index = _settings.GetPrefabByGrade(Data.Position)?.Index ?? -1;
        for (var i = 0; i < _grades.Count; i++)
            _grades[i].SetActiveWithNullCheck(i == index);
    }
}
