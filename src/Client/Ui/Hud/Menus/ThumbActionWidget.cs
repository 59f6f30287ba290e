using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.SectionChange;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HUD;

/// <summary>
/// A button of a menu, with icon and name of the section that it leads to: "section_" and the section's own name, in
/// content/resources/Signs.xml and content/texts/hud.csv.
/// </summary>
public class ThumbActionWidget : Widget<ThumbActionContext>
{
    [Stored] SectionChangeActionWidget _action = null!;
    [Stored] ImageSelector _icon = null!;
    [Stored] TextLocalizer _name = null!;

    protected override void OnDidBindContext()
    {
        var section = (SectionID)(((IContextProperty<IdRefs?>)m_context).Property?.LocaId ?? 0);
        _icon.Identifier = $"section_{section}";
        _name.SetIdentifierParams(section.ToString());
        _action.BindDataContext(DataProvider, (object)m_context);
    }

    protected override void OnAboutToReleaseContext() => _action.ReleaseDataContext();

    protected override void SetWidgetData() => _action.RefreshAppearance();
}
