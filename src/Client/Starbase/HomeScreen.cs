#nullable disable
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Starbase;

/// <summary>What stands around the view of the station, inside and outside: whose it is, and the ways on.</summary>
public class HomeScreen : Behaviour
{
    [Stored] CanvasController _screen;
    [Stored] SceneObject _wayInside;
    [Stored] SceneObject _wayOutside;

    public void OpenMap() => NavigationSectionManager.ChangeNavigationSection(
        NodeAddress.GalaxyAddress, GameWorldManager.Instance.GetHomeRegion(), zoomUsingRatio: true, showSystemInfo: false, null);

    public void GoInside() => Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Interior, null);
    public void GoOutside() => Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);

    protected override void OnStarted() => Hub.SectionManager.OnEnterSection += OnEnterSection;

    protected override void OnDestroyed() => Hub.SectionManager.OnEnterSection -= OnEnterSection;

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase != SectionEnterPhases._03_ActivateSection)
            return CheckFeedback.Ignore;

        if (SectionSceneChangeController.IsStarbaseSection(status.CurrentSection))
        {
            _wayInside.SetActive(status.CurrentSection == SectionID.Starbase_Exterior);
            _wayOutside.SetActive(status.CurrentSection == SectionID.Starbase_Interior);
            _screen.Show();
        }
        else
        {
            _screen.Hide();
        }

        return CheckFeedback.Ignore;
    }
}
