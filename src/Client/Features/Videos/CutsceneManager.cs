using System.Collections.Generic;

namespace Vantro.Orvex.Videos;

/// <summary>The films that events bring. Each waits until the player goes somewhere, so that it interrupts nothing, and begins only for who wants to see it.</summary>
public class CutsceneManager
{
    static readonly List<SectionID> _skipSectionIds =
    [
        SectionID.CutsceneVideo, SectionID.IntroVideo, SectionID.RewardScreen, SectionID.Missions_Rewards, SectionID.SpecialRewardScreen, SectionID.AwayTeamsRewardScreen,
        SectionID.Minigame, SectionID.ServerTransferProgress, SectionID.Interstitial
    ];

    SceneQueueHelper<ICutscene>? _sceneQueueHelper;

    public void Initialize() => CutsceneStaticEvents.OnCutsceneAvailableEvent += OnCutsceneAvailableEvent;

    void OnCutsceneAvailableEvent(ITournament tournament)
    {
        if (tournament is not ICutscene cutscene || !cutscene.HasVisualVideoAssets() || Hub.VideoPlayerManager.IsVideoPlaying || tournament is not { CanClaim: true, IsRewardClaimable: true })
            return;
        if (_sceneQueueHelper == null)
        {
            _sceneQueueHelper = new SceneQueueHelper<ICutscene>(_skipSectionIds, false, false);
            _sceneQueueHelper.OnObjectProcessed += static cutscene => UIManager.Instance.ShowInTurn(() => Offer(cutscene));
        }

        _sceneQueueHelper.AddObjectToQueue(cutscene);
    }

    /// <summary>A cutscene that was claimed meanwhile has been seen. Whoever doesn't want to see it isn't asked again, and has its gift all the same.</summary>
    static void Offer(ICutscene cutscene)
    {
        if (cutscene is not ITournament { IsRewardClaimable: true } tournament)
            return;
        var texts = TournamentLocaleSettings.SharedSettings;
        var about = new LocaleTextContext(texts.ShortDescriptionLocale) { IdentifierParameters = [tournament.ConfigId] };
        var question = MessageBoxContext.Question(
            new LocaleTextContext(texts.EventNameLocale) { IdentifierParameters = [tournament.ConfigId] },
            new LocaleTextContext(texts.FilmQuestionContext) { TextParameters = [about] },
            () => Show(cutscene));
        question.OnSelection += answer =>
        {
            if (answer == MessageBox.ButtonResult.No)
                TournamentManager.Instance.ClaimRewards(tournament, null, false);
        };
        question.ShowInTurn();
    }

    static void Show(ICutscene cutscene)
    {
        var arguments = new SceneArgs { [CutsceneDirectorSceneArguments.Key] = new CutsceneDirectorSceneArguments(cutscene) };
        Hub.SectionManager.TriggerSectionChange(SectionID.CutsceneVideo, arguments, forcedSectionChange: true);
    }
}
