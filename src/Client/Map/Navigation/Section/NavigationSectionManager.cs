using System.Numerics;
using Vantro.Client.Core;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationSectionManager : Behaviour
{
    public static NavigationSectionManager Instance => null;
    public static bool Initialized => false;
    public static bool PendingSystemSectionChange { get; set; }

    public NavigationTransitionAnimator NavigationTransitionAnimator => null;
    public NavigationManager NavigationManager => null;
    public SceneState State => SceneState.NotLoaded;

    public static void ChangeNavigationSection(SectionID section, long systemId)
    {
    }

    public static void ChangeNavigationSection(NodeAddress nodeAddress, Vector3? worldPosition, bool zoomUsingRatio, bool showSystemInfo, ZoomLevels? zoomLevel)
    {
    }

    public static void ChangeNavigationSection(GotoNodeSceneData gotoNodeData)
    {
    }

    public static void ChangeNavigationSectionToFleet(long fleetId, NodeAddress nodeAddress, Vector3 worldPosition, bool showSystemInfo)
    {
    }

    public void StartLoadScene(SceneArgs args)
    {
    }

    public void SetManagerActive(bool active)
    {
    }

    public void StopLoading()
    {
    }

    public void ClearSceneMemory()
    {
    }
}
