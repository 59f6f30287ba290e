namespace Vantro.Client.UI;

/// <summary>Loads a screen as soon as the next section is there, so that it opens at once when the player wants it.</summary>
public class SceneSwitchUIResourceLoader : Behaviour
{
    [Stored] GenericLoadAndShowUI _uiLoader;

    protected override void OnStarted() => SectionManager.Entering += OnEnterSection;

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && AssetBundleManager.Initialized && !_uiLoader.IsLoaded)
            _uiLoader.Load();
        return CheckFeedback.Ok;
    }
}
