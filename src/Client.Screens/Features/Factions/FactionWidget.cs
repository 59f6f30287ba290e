/*
 * Shows the icon of one faction by turning the enum value into the string identifier that the
 * image selector takes.
 */
namespace Vantro.Client.UI;

/// <summary>The sign of a faction. Whoever belongs to none is independent.</summary>
public class FactionWidget : Widget<Faction>
{
    [Stored] SceneObject _container;
    [Stored] ImageSelector _factionIcon;
    [Stored] string _amaryn = "amaryn";
    [Stored] string _varkesh = "varkesh";
    [Stored] string _solvane = "solvane";
    [Stored] string _independent = "independent";

    /// <summary>
    /// Values other than the three named ones, including ones added to the enum later, come out as
    /// _independent.
    /// </summary>
    public string FactionToId(Faction faction) => faction switch
    {
        Faction.Amaryn => _amaryn,
        Faction.Varkesh => _varkesh,
        Faction.Solvane => _solvane,
        _ => _independent
    };

    protected override void SetWidgetData() => _factionIcon.SetIdentifierParams(FactionToId(m_context));

    protected override void ClearWidgetData()
    {
        _container.SetActive(false);
    }
}
