using System.Numerics;
using Vantro.Orvex.Minigames.Game.Utils;

namespace Vantro.Orvex.Minigames;

/// <summary>Makes the scene of a duel, far away from everything else, and leads back when there is no such stage.</summary>
public class MinigameDirector : SceneAssetPreloadSectionDirector
{
    static readonly Vector3 ScenePlace = new(-10000, 0, 0);

    [Stored] MinigamesLocaleSettings _localeSettings;

    bool _hasHiddenStation;

    static StarbaseManager Station => StarbaseManager.Instance;

    protected override void OnCreated() => OnSceneInstanceSet += PlaceScene;

    /// <summary>Weapons ask for the stage as soon as they are there, so it is chosen before the scene.</summary>
    protected override object? InitializeLocalContext(SectionStorage storage) =>
        storage.LastTriggerArgs is MinigameStageSelectionSceneArguments chosen && MinigamesManager.Instance.StageLoader.GetStageData(chosen.StageId) is { } stage
            ? MinigameContext.GenerateContext(stage) : null;

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_context == null)
        {
            MessageBox.Show(MinigameMessageBoxes.GetErrorMessageBox(_localeSettings), static _ => SectionManager.GoBack());
            return Say(CheckFeedback.NotOk, ref answer) && false;
        }

        if (Station != null)
        {
            Station.DisableStarbaseRoot();
            _hasHiddenStation = true;
        }

        CameraController.Instance.SkyCamController.UpdateSkyCameraRenderMode(SkyCameraRenderMode.Normal);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_hasHiddenStation && Station != null)
            Station.EnableStarbaseRoot();
        _hasHiddenStation = false;
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    void PlaceScene()
    {
        _sceneInstance!.Transform.Position = ScenePlace;
        // The canvases have moved along with the scene.
        foreach (var canvas in _sceneInstance.GetComponentsInChildren<Canvas>(true))
            canvas.Fit();
    }
}
