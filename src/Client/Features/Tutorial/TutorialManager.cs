using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Events;

namespace Vantro.Orvex.Tutorial;

[NotBuilt]
public class TutorialManager
{
    public static TutorialManager Instance { get; } = new();

    public static HubEvent TutorialCompletedEvent;

    public static bool IsActive => false;
    public static bool IsBlockingInput => false;
    public static bool IsSceneInputAllowed => true;

    public static bool VerifyAndHandleTutorialItemClicked(SceneObject target, bool isMouseUp) => true;

    public static bool IsTutorialCompleted() => false;
    public static bool IsInitialTutorialExperienceCompleted() => true;

    public SectionData? GetFirstSectionOverride() => null;

    public string GetNPCTutorialID(long refId) => null;
    public string GetFleetTutorialID(long index) => null;
    public string GetGalaxyNodeTutorialID(GalaxyNode node) => null;
    public string GetPlanetTutorialID(PlanetIconData planet) => null;
    public string GetMissionMarkerID(long id) => null;
}
