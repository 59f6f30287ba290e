namespace Vantro.Orvex.Navigation;

/// <summary>The emblem and the name of the alliance whose station it is.</summary>
public class NavigationAllianceStarbaseWidget : PoiWidget<AllianceStarbaseData>
{
    [Stored] ImageSelector _emblem = null!;
    [Stored] TextLocalizer _name = null!;

    /// <summary>Who it is may come later than where it lies.</summary>
    bool _isKnown;

    protected override void OnUpdate()
    {
        if (!_isKnown && Context?.AllianceProfile.IsFetched == true)
            RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var alliance = Context.AllianceProfile;
        _isKnown = alliance.IsFetched;
        _emblem.SceneObject.SetActive(_isKnown);
        _name.SceneObject.SetActive(_isKnown);
        _emblem.SetIdentifierParams(alliance.Emblem);
        _name.SetTextParameters(alliance.Name);
    }
}
