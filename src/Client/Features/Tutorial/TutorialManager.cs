using Vantro.Client.Core;
using Vantro.Client.Sections;

namespace Vantro.Orvex.Tutorial;

[NotBuilt]
public class TutorialManager
{
    public static TutorialManager Instance { get; } = new();

    public static bool IsTutorialCompleted() => false;
    public static bool IsInitialTutorialExperienceCompleted() => true;

    public SectionData? GetFirstSectionOverride() => null;
}
