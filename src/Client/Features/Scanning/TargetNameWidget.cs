/*
 * Writes a target's name and level from a UserProfile. A player's name goes in as it is, while
 * marauders and others get a text looked up by their LocaId. The level text is optional, and
 * hidden at 0 or below.
 */
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Combat;

/// <summary>Who a target is: a player by his own name, everybody else by that of his kind.</summary>
public class TargetNameWidget : Widget<UserProfile>
{
    [Stored] TextLocalizer _name = null!;
    [Stored(Optional = true)] TextLocalizer? _level;

    protected override void SetWidgetData()
    {
        if (m_context.IsPlayer)
            _name.OverrideLocalizedText(m_context.Name ?? "");
        else
        {
            // A widget that showed a player before would otherwise keep that name over the
            // localized text.
            _name.ClearTextOverride();
            _name.SetContext(m_context.IsMarauder
                ? new LocaleTextContext("marauder_name_only_{0}", "navigation") { IdentifierParameters = [m_context.LocaId] }
                : new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [m_context.LocaId] });
        }

        if (_level == null)
            return;
        _level.SetShown(m_context.Level > 0);
        _level.SetContext(new LocaleTextContext("target_level", "scanning_information", [m_context.Level]));
    }
}
