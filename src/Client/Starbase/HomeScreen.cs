namespace Vantro.Orvex.Starbase;

/// <summary>What stands around the view of the station, inside and outside: whose it is, and the ways on.</summary>
public class HomeScreen : Behaviour
{
    [Stored] CanvasController _screen;
    [Stored] SceneObject _wayInside;
    [Stored] SceneObject _wayOutside;
    [Stored] SceneObject _map;

    /// <summary>Comes with the news of the HUD.</summary>
    [Stored] SceneObject _noticeBoard;

    static SectionManager Sections => Hub.SectionManager;

    public void OpenMap() => Sections.WhenThere(static () => NavigationSectionManager.ChangeNavigationSection(
        NodeAddress.GalaxyAddress, GameWorldManager.Instance.GetHomeRegion(), zoomUsingRatio: true, showSystemInfo: false, null));

    public void GoInside() => Sections.WhenThere(static () => SectionID.Starbase_Interior.Enter());
    public void GoOutside() => Sections.WhenThere(static () => SectionID.Starbase_Exterior.Enter());

    protected override void OnStarted()
    {
        SectionManager.Entering += OnEnterSection;
        HUDEvents.UnlockStateChangedEvent += ShowWhatIsOpen;
        ShowWhatIsOpen();
    }

    static bool IsOpen(HUDElements element) => Hub.HudManager == null || Hub.HudManager.IsUnlocked(element);

    void ShowWhatIsOpen()
    {
        _noticeBoard.SetActive(IsOpen(HUDElements.AllianceHelp));
        ShowWays(SectionManager.Current);
    }

    /// <summary>Shows the ways out. On the first sight of the station somebody speaks to the player before.</summary>
    void ShowWays(SectionID section)
    {
        var isFree = IsOpen(HUDElements.Missions);
        _map.SetActive(isFree);
        _wayInside.SetActive(isFree && section == SectionID.Starbase_Exterior);
        _wayOutside.SetActive(section == SectionID.Starbase_Interior);
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase != SectionEnterPhases._03_ActivateSection)
            return CheckFeedback.Ignore;

        if (SectionSceneChangeController.IsStarbaseSection(status.CurrentSection))
        {
            ShowWays(status.CurrentSection);
            _screen.Show();
        }
        else
        {
            _screen.Hide();
        }

        return CheckFeedback.Ignore;
    }
}
