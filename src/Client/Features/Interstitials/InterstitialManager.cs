using Vantro.Client.Core;
using Vantro.Client.Sections;

namespace Vantro.Orvex.Interstitial;

[NotBuilt]
public class InterstitialManager
{
    public static InterstitialManager Instance { get; } = new();

    public void Prefetch()
    {
    }

    [NotBuilt] public bool IsInterstitialPendingForSection(SectionID sectionId, bool ignoreNewlyFetched) => false;
    [NotBuilt] public bool IsInterstitialPendingForPlacement(string placement, bool ignoreNewlyFetched) => false;
    [NotBuilt] public bool IsInterstitialIdValid(string interstitialId) => false;
    [NotBuilt] public bool ShowInterstitial(string interstitialId, string placement) => false;
    [NotBuilt] public bool TriggerPlacement(SectionID sectionId) => false;
    [NotBuilt] public bool ForceTriggerPlacement(string placement) => false;
    [NotBuilt] public void TriggerInAppMessage(string placement) { }
    [NotBuilt] public void ForceTriggerInAppMessage(string id) { }
    [NotBuilt] public InterstitialType GetInterstitialTypeForTemplate(string templateId) => InterstitialType.None;
    [NotBuilt] public void TriggerInterstitialSection() { }
    [NotBuilt] public void ClearPendingMessages() { }
}
