#nullable disable
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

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

    /// <summary>There is none yet, so that nothing waits for its end.</summary>
    public static bool IsTutorialCompleted() => true;
    public static bool IsInitialTutorialExperienceCompleted() => true;

    public SectionData? GetFirstSectionOverride() => null;

    public string GetNPCTutorialID(long refId) => null;
    public string GetFleetTutorialID(long index) => null;
    public string GetGalaxyNodeTutorialID(GalaxyNode node) => null;
    public string GetPlanetTutorialID(PlanetIconData planet) => null;
    public string GetMissionMarkerID(long id) => null;
    public string GetModuleTutorialID(ModuleData moduleData) => null;
    public string GetModuleUIID(int moduleId) => null;

    public static HubEvent OnTutorialCompleted;
    [NotBuilt] public void InstantCompleteObjective() { }
    [NotBuilt] public void DisableTutorialCheat(bool reload) { }
    [NotBuilt] public string GetModule3dID(long actionId) => "";
}
