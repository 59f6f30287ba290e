namespace Vantro.Orvex.Navigation;

/// <summary>The emblem and the name of the alliance whose station it is, and who attacks it.</summary>
public class NavigationAllianceStarbaseWidget : PoiWidget<AllianceStarbaseData>
{
    [Stored] ImageSelector _emblem = null!;
    [Stored] TextLocalizer _name = null!;
    [Stored] SceneObject _attack = null!;
    [Stored] TextLocalizer _attacker = null!;
    [Stored] TimerWidget _time = null!;

    /// <summary>Who it is may come later than where it lies.</summary>
    bool _isKnown;

    protected override void OnUpdate()
    {
        if (Context != null && (!_isKnown && Context.AllianceProfile.IsFetched || Context.AttackTime != _time.Context))
            RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext() => _time.Drop();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var alliance = Context.AllianceProfile;
        _isKnown = alliance.IsFetched;
        _emblem.SceneObject.SetActive(_isKnown);
        _name.SceneObject.SetActive(_isKnown);
        _emblem.SetIdentifierParams(alliance.Emblem);
        _name.SetTextParameters(alliance.Name);
        _attack.SetActive(Context.AttackTime != null);
        _attacker.SetTextParameters(Context.Attacker?.Name ?? "");
        _time.Present(DataProvider, Context.AttackTime);
    }
}
