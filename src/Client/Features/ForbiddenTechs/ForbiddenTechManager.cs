using Vantro.Client.Core;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What ships aren't supposed to carry.</summary>
[NotBuilt]
public class ForbiddenTechManager
{
    public static ForbiddenTechManager Instance { get; } = new();

    public bool IsForbiddenTechFeatureUnlocked => false;
    public bool HasTutorialInfoDialogContext => false;

    public void ShowTutorial()
    {
    }
}
