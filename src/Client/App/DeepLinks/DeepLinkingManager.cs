using System;
using static Vantro.Client.Sections.Utils;

namespace Vantro.Client.DeepLinking;

/// <summary>Keeps the link that the player followed last until the game can show where it leads.</summary>
public partial class DeepLinkingManager : MonoSingleton<DeepLinkingManager>
{
    [Stored] DeepLinkDirectory _deepLinkData;

    DeepLinkProcessData ProcessData => field ??= new DeepLinkProcessData(_deepLinkData);

    /// <summary>Whose links are taken. Asked for again at the end of the program, it would be made anew.</summary>
    HalvanePlatform? _platform;

    public DeepLinkDirectory DeepLinkData => _deepLinkData;

    /// <summary>Whether the player is about to be led somewhere, so that nothing else should ask for attention. A lesson comes first.</summary>
    public bool Processing => ProcessData.IsPending && !TutorialManager.IsLeading || Hub.SectionManager.FirstSectionOverridden;

    protected override void Initialize()
    {
        Hub.DeepLinkingManager = this;
    }

    /// <summary>Where the player stays: what they have won is taken first, and on the way to another server no page would get an answer.</summary>
    static bool HoldsPlayer(SectionID section) =>
        section is SectionID.RewardScreen or SectionID.SpecialRewardScreen or SectionID.AwayTeamsRewardScreen or SectionID.ServerTransferProgress;

    /// <summary>Whoever talks would go on over the next page.</summary>
    protected override void OnUpdate()
    {
        var sections = Hub.SectionManager;
        if (ProcessData.IsPending && !TutorialManager.IsLeading && !sections.IsSectionChangeInProgress && !IsAppInitSection(sections.CurrentSection)
            && !HoldsPlayer(sections.CurrentSection) && !DialogueSystem.IsBusy && ProcessData.IsReady)
            ProcessData.Trigger();
    }

    protected override void OnDestroyed() => EndDeepLinkProcessing();

    protected override void OnApplicationPrepareReload() => EndDeepLinkProcessing();

    /// <summary>Lets links from outside of the game in, those first that waited.</summary>
    public void SetReadyForDeepLinks()
    {
        _platform = HalvanePlatform.Instance;
        _platform.OnDeepLinkRequested -= OnDeepLinkRequestedEventHandler;
        _platform.OnDeepLinkRequested += OnDeepLinkRequestedEventHandler;
        _platform.SetReadyForDeepLinks();
    }

    /// <summary>Takes an address that leads into the game itself.</summary>
    public bool TryOpenUrl(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var uri) || !BaseDeepLink.IsValidDeepLinkAppScheme(uri))
            return false;

        ProcessData.Store(uri);
        return true;
    }

    public void Trigger(BaseDeepLink deepLink, object? parameter) => ProcessData.Store(deepLink, parameter);

    void OnDeepLinkRequestedEventHandler(Uri? uri)
    {
        if (uri != null)
            ProcessData.Store(uri);
    }

    void EndDeepLinkProcessing()
    {
        if (_platform != null)
            _platform.OnDeepLinkRequested -= OnDeepLinkRequestedEventHandler;
        ProcessData.Clear();
    }
}
