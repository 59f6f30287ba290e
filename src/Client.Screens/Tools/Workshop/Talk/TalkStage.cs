using System.Collections;

namespace Vantro.Client.Tools;

/// <summary>Plays a scene as a section of the game would: as often as one likes, cut short, or with an actor who can't come.</summary>
public sealed class TalkStage : Behaviour
{
    [Stored] CinematicDirector _director;
    [Stored] AssetBundleResource _storyboard = new();

    public void Play() => StartRoutine(PlayAnew(isSomebodyMissing: false));

    public void PlayWithoutOne() => StartRoutine(PlayAnew(isSomebodyMissing: true));

    public void Skip()
    {
        if (_director.ActiveStoryboard != null)
            _director.ActiveStoryboard.TrySkipSequence();
    }

    protected override void OnStarted() => Play();

    IEnumerator PlayAnew(bool isSomebodyMissing)
    {
        yield return WaitForLoadedResource.LoadAndWait(_storyboard, SceneObject, bootStrapLoad: true);
        while (_director.Status < DirectorStatus.Idle)
            yield return null;

        _director.ResetStoryboard();
        _director.StopPlayback();
        _director.ClearStoryboard();
        _director.BindContext(isSomebodyMissing);
        _director.SpawnAndActivateStoryboard((SceneObject)_storyboard.LoadedResource!);
        while (_director.Status == DirectorStatus.Loading)
            yield return null;
        _director.StartPlayback();
    }
}
