using Vantro.Client.Localization;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.UI;

/// <summary>The faction of a target, in its colour.</summary>
public class FactionDetailsWidget : Widget<TargetData>
{
    const string ColourFormat = "faction_color_{0}";

    [Stored(Optional = true)] TextLocalizer? _factionName;
    [Stored(Optional = true)] Label? _factionNameLabel;
    [Stored] bool _disableOnNoFaction;

    /// <summary>Without it all factions have the label's own colour.</summary>
    [Stored(Optional = true)] ColourDatabase? _factionColourDatabase;

    Color _defaultFactionNameColour;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (_factionNameLabel != null)
            _defaultFactionNameColour = _factionNameLabel.Color;
    }

    public void Clear()
    {
        if (_factionName != null)
        {
            _factionName.ClearIdentifierParams();
            _factionName.Enabled = false;
        }

        if (_factionNameLabel != null)
            (_factionNameLabel.Color, _factionNameLabel.Enabled) = (_defaultFactionNameColour, false);
    }

    protected override void SetWidgetData()
    {
        var names = m_context.Faction?.RefId;
        if (names == null)
            Clear();
        else if (_factionName != null)
        {
            _factionName.Enabled = true;
            _factionName.SetIdentifierParams(names.LocaId);
            if (_factionNameLabel != null)
            {
                _factionNameLabel.Enabled = true;
                if (_factionColourDatabase != null && _factionColourDatabase.GetEntryForIdentifier(string.Format(ColourFormat, names.ArtId))?.Asset is { } colour)
                    _factionNameLabel.Color = colour;
            }
        }

        if (_disableOnNoFaction && _factionName != null)
            _factionName.SceneObject.SetActive(_factionName.Enabled);
    }

    protected override void ClearWidgetData() => Clear();
}
