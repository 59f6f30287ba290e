namespace Vantro.Orvex.Navigation;

/// <summary>The emblem and the name of the alliance whose station it is, and who attacks it.</summary>
public class NavigationAllianceStarbaseWidget : PoiWidget<AllianceStarbaseData>
{
    [Stored] ImageSelector _emblem;
    [Stored] TextLocalizer _name;
    [Stored] SceneObject _attack;
    [Stored] TextLocalizer _attacker;
    [Stored] TimerWidget _time;

    /// <summary>Who it is may come later than where it lies.</summary>
    bool _isKnown;

    /// <summary>So may the attacker's name.</summary>
    string? _named;

    string? Attacker => Context?.Attacker?.AllianceProfile?.Name;

    protected override void OnUpdate()
    {
        if (Context != null && (!_isKnown && Context.AllianceProfile.IsFetched || Context.AttackTime != _time.Context || Attacker != _named))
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
        _named = Attacker;
        _attacker.SceneObject.SetActive(!string.IsNullOrEmpty(_named));
        _attacker.SetTextParameters(_named ?? "");
        _time.Present(DataProvider, Context.AttackTime);
    }
}
