using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;

namespace Vantro.Orvex.Tutorial;

[NotBuilt]
public class TutorialManager
{
    public static TutorialManager Instance { get; } = new();

    public static bool IsActive => false;
    public static bool IsBlockingInput => false;
    public static bool IsSceneInputAllowed => true;

    public static bool VerifyAndHandleTutorialItemClicked(SceneObject target, bool isMouseUp) => true;

    public static bool IsTutorialCompleted() => false;
    public static bool IsInitialTutorialExperienceCompleted() => true;

    public SectionData? GetFirstSectionOverride() => null;
}
