using System.Collections.Generic;
using OrvexLib.Videos.Events;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Videos;

/// <summary>The films that events bring. Each waits until the player goes somewhere, so that it interrupts nothing.</summary>
public class CutsceneManager
{
    static readonly List<SectionID> _skipSectionIds =
    [
        SectionID.CutsceneVideo, SectionID.IntroVideo, SectionID.RewardScreen, SectionID.Missions_Rewards, SectionID.SpecialRewardScreen, SectionID.AwayTeamsRewardScreen,
        SectionID.Minigame, SectionID.ServerTransferProgress
    ];

    SceneQueueHelper<ICutscene>? _sceneQueueHelper;

    /// <summary>Called again on a reload: what waited was for another player.</summary>
    public void Initialize()
    {
        _sceneQueueHelper?.Dispose();
        _sceneQueueHelper = null;
        CutsceneStaticEvents.OnCutsceneAvailableEvent += OnCutsceneAvailableEvent;
    }

    void OnCutsceneAvailableEvent(ITournament tournament)
    {
        if (tournament is not ICutscene cutscene || !cutscene.HasVisualVideoAssets() || Hub.VideoPlayerManager.IsVideoPlaying || tournament is not { CanClaim: true, IsRewardClaimable: true })
            return;
        if (_sceneQueueHelper == null)
        {
            _sceneQueueHelper = new SceneQueueHelper<ICutscene>(_skipSectionIds, false, false);
            _sceneQueueHelper.OnObjectProcessed += TriggerCutsceneSection;
        }

        _sceneQueueHelper.AddObjectToQueue(cutscene);
    }

    /// <summary>A cutscene that was claimed meanwhile has been seen.</summary>
    void TriggerCutsceneSection(ICutscene cutscene)
    {
        if (cutscene is ITournament { IsRewardClaimable: false })
            return;
        var arguments = new SceneArgs { [CutsceneDirectorSceneArguments.Key] = new CutsceneDirectorSceneArguments(cutscene) };
        if (!Hub.SectionManager.TriggerSectionChange(SectionID.CutsceneVideo, arguments, forcedSectionChange: true))
            _sceneQueueHelper!.SetUnloadedObject(cutscene);
    }
}
