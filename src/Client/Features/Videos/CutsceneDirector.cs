namespace Vantro.Orvex.Videos;

/// <summary>The film that the section shows.</summary>
public class CutsceneDirectorSceneArguments(ICutscene cutsceneData) : SceneData
{
    public const string Key = "cutscene_director_scene_data";

    public ICutscene CutsceneData => cutsceneData;
}

/// <summary>Shows the film of an event, and leads back to where the player was. The gift for it comes once the film begins.</summary>
public class CutsceneDirector : GenericVideoDirector
{
    ICutscene? _cutsceneData;

    protected override string VideoId => _cutsceneData?.VideoId ?? "";

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        if (storage.LastTriggerArgs is SceneArgs arguments && arguments[CutsceneDirectorSceneArguments.Key] is CutsceneDirectorSceneArguments { CutsceneData: var film })
            _cutsceneData = film;
        return base.InitializeLocalContext(storage);
    }

    protected override void Begin()
    {
        if (_cutsceneData == null || !Hub.VideoPlayerManager.IsVideoPlaybackEnabled)
        {
            ChangeSection();
            return;
        }

        Load(UrlGetter.GetLocalizedUrl(_cutsceneData));
        if (_cutsceneData is ITournament tournament)
            TournamentManager.Instance.ClaimRewards(tournament, null, false);
    }

    protected override void ChangeSection() => SectionManager.GoBack(force: true);
}
