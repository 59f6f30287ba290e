namespace Vantro.Client.UI;

/// <summary>Shows a screen as soon as its scene is there, for looking at it.</summary>
public class DebugScreenSpawner : Behaviour
{
    [Stored] SceneObject _uiPrefab;

    CanvasController? _controllerInstance;

    public CanvasController? ControllerInstance => _controllerInstance;

    protected override void OnStarted()
    {
        _uiPrefab.SetActive(false);
        _controllerInstance = ScreenManager.Show(_uiPrefab);
    }
}
