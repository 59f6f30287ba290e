/*
 * Shows a target's faction name, its label tinted with the colour stored under the faction's
 * ArtId; a target without a faction goes through Clear, which switches both off.
 */
namespace Vantro.Client.UI;

/// <summary>The faction of a target, in its colour.</summary>
public class FactionDetailsWidget : Widget<TargetData>
{
    const string ColourFormat = "faction_color_{0}";

    [Stored] TextLocalizer _factionName;
    [Stored] Label _factionNameLabel;
    [Stored] bool _disableOnNoFaction;

    [Stored] ColourDatabase _factionColourDatabase;

    Color _defaultFactionNameColour;

    /// <summary>
    /// Taken before SetWidgetData can tint the label, so that Clear can put its own colour back.
    /// </summary>
    protected override void OnCreated() => _defaultFactionNameColour = _factionNameLabel.Color;

    public void Clear()
    {
        _factionName.ClearIdentifierParams();
        _factionName.Enabled = false;

        (_factionNameLabel.Color, _factionNameLabel.Enabled) = (_defaultFactionNameColour, false);
    }

    protected override void SetWidgetData()
    {
        var names = m_context.Faction?.RefId;
        if (names == null)
            Clear();
        else
        {
            _factionName.Enabled = true;
            _factionName.SetIdentifierParams(names.LocaId);
            _factionNameLabel.Enabled = true;
            // An ArtId of 4, for example, is looked up as faction_color_4.
            if (_factionColourDatabase.GetEntryForIdentifier(string.Format(ColourFormat, names.ArtId))?.Asset is { } colour)
                _factionNameLabel.Color = colour;
        }

        // Runs after both branches, since it copies the Enabled that they have just set.
        if (_disableOnNoFaction)
            _factionName.SceneObject.SetActive(_factionName.Enabled);
    }

    protected override void ClearWidgetData() => Clear();
}
