using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.SectionChange;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HUD;

/// <summary>
/// A button of a menu, with icon and name from the file of its place, or else those of the section that it leads to: "section_" and the
/// section's own name, in content/resources/Signs.xml and content/texts/hud.csv.
/// </summary>
public class ThumbActionWidget : Widget<ThumbActionContext>
{
    [Stored] SectionChangeActionWidget _action = null!;
    [Stored] ImageSelector _icon = null!;
    [Stored] TextLocalizer _name = null!;

    protected override void OnDidBindContext()
    {
        var section = (SectionID)(((IContextProperty<IdRefs?>)m_context).Property?.LocaId ?? 0);
        var place = ((IContextProperty<ISectionChangeAction>)m_context).Property as SectionChangeAction;
        var (icon, words) = place == null ? (null, null) : (place.Icon, place.Text);
        _icon.SetDirty();
        _icon.Enabled = icon == null;
        if (icon == null)
            _icon.Identifier = $"section_{section}";
        else
            _icon.Target.OverrideSprite = icon;
        _name.SetContext(words ?? new LocaleTextContext("section_{0}", "hud") { IdentifierParameters = [section.ToString()] });
        _action.BindDataContext(DataProvider, (object)m_context);
    }

    protected override void OnAboutToReleaseContext() => _action.ReleaseDataContext();

    protected override void SetWidgetData() => _action.RefreshAppearance();
}
