#nullable disable
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.ServerClash;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>The name plate of a player's station.</summary>
public class NavigationStarbaseWidget : PoiWidget<StarbaseData>
{
    const string homeStarbaseColorString = "home_starbase";
    const string otherStarbaseColorString = "other_starbase";
    const string _allianceStarbaseLabelColorString = "same_alliance";
    const string _ownAllianceTagStarbaseColorString = "other_starbase_same_alliance";

    [Stored] TextLocalizer _playerName;
    [Stored] Label _playerNameUIText;
    [Stored] TextLocalizer _allianceName;
    [Stored] Label _allianceUIText;
    [Stored] TextLocalizer _starbaseLevel;
    [Stored] Label _starbaseLevelUIText;
    [Stored] TextLocalizer _server;
    [Stored] ColourDatabase _colorDatabase;

    readonly LocaleTextContext homeLabelContext = new("navigation_starbase_home_tag", "navigation") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext otherPlayerLabelAndDiplomacyStatusContext = new("alliances_main_tag_diplomacy_{0}", "alliances") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _playerNameTextContext = new("shared_single_value", "shared_common") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _playerLevelOnlyTextContext = new("single_value", "numbers") { OverrideBaseIdentifier = true };

    StarbaseData _subscribed;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        Subscribe(Context);
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        Subscribe(null);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (Context.UserData is not { } owner)
            return;

        var alliance = owner.Alliance is { Id: not 0 } own ? own : null;
        var isAllied = alliance?.OwnAlliance == true;
        var colour = ColourOf(owner.IsLocalPlayer ? homeStarbaseColorString : isAllied ? _allianceStarbaseLabelColorString : otherStarbaseColorString);
        _playerNameUIText.Color = _allianceUIText.Color = _starbaseLevelUIText.Color = colour;
        if (isAllied && !owner.IsLocalPlayer)
            _allianceUIText.Color = ColourOf(_ownAllianceTagStarbaseColorString);

        _allianceName.SceneObject.SetActive(owner.IsLocalPlayer || alliance != null);
        if (owner.IsLocalPlayer)
            _allianceName.SetContext(homeLabelContext);
        else if (alliance != null)
        {
            otherPlayerLabelAndDiplomacyStatusContext.IdentifierParameters = [(int)alliance.DiplomacyStatus];
            otherPlayerLabelAndDiplomacyStatusContext.TextParameters = [alliance.Tag];
            _allianceName.SetContext(otherPlayerLabelAndDiplomacyStatusContext);
        }

        _playerName.SceneObject.SetActive(!owner.IsLocalPlayer);
        _playerNameTextContext.TextParameters = [owner.Name];
        _playerName.SetContext(_playerNameTextContext);
        ServerRivalWidget.Mark(_server, owner);

        _starbaseLevel.SceneObject.SetActive(owner.Level > 0);
        _playerLevelOnlyTextContext.TextParameters = [owner.Level];
        _starbaseLevel.SetContext(_playerLevelOnlyTextContext);
    }

    void Subscribe(StarbaseData station)
    {
        if (_subscribed is { } former)
        {
            former.OnUpdate -= RefreshAppearance;
            if (former.UserData != null)
                former.UserData.OnUpdatedEvent -= UpdateUserProfile;
        }

        _subscribed = station;
        if (station == null)
            return;

        station.OnUpdate += RefreshAppearance;
        if (station.UserData != null)
            station.UserData.OnUpdatedEvent += UpdateUserProfile;
    }

    void UpdateUserProfile(UserProfile profile) => RefreshAppearance();

    Color ColourOf(string name) => _colorDatabase.GetEntryForIdentifier(name)?.Asset ?? Color.White;
}
