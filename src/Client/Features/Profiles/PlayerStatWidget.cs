#nullable enable
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>One thing that a player has done, and how often or how much.</summary>
public class PlayerStatWidget : Widget<PlayerStatsEntry>
{
    [Stored] TextLocalizer _statNameField = null!;
    [Stored] TextLocalizer _valueField = null!;

    protected override void SetWidgetData()
    {
        _statNameField.SetContext(new LocaleTextContext("{0}_title", "events") { IdentifierParameters = [m_context.StatId], OverrideBaseIdentifier = true });
        _valueField.SetTextParameters(m_context.Value);
    }
}
